namespace MAVRO.Game.Tests.Lives;

/// <summary>Who lives with the game, and what their runs are like on an ordinary day.</summary>
/// <param name="Zone">Where they live, so that clocks change in the middle of it.</param>
/// <param name="Comes">The share of the days on which they look in.</param>
/// <param name="Runs">Of one visit.</param>
/// <param name="Coins">Of one run.</param>
/// <param name="Tokens">Of the season, in one run.</param>
/// <param name="Letters">How likely they find one that lies on the way.</param>
public sealed record Person(string Name, string Zone, double Comes, int Runs, int Coins, int Tokens, double Letters)
{
    public static readonly Person Beginner = new("beginner", "Europe/Berlin", 0.5, 2, 300, 6, 0.5);
    public static readonly Person Average = new("average", "America/New_York", 0.75, 2, 1200, 14, 0.75);
    public static readonly Person Strong = new("strong", "Asia/Tokyo", 0.95, 3, 4000, 30, 0.95);
    public static readonly Person[] All = [Beginner, Average, Strong];

    /// <summary>Some days are missed, some have a second visit.</summary>
    public DateTime NextVisit(DateTime now, Random chance)
    {
        if (now.Hour < 19 && chance.Next(3) == 0) return now.AddHours(1 + 3 * chance.NextDouble());
        var day = now.Date.AddDays(1);
        while (chance.NextDouble() > Comes) day = day.AddDays(1);
        return day.AddHours(7 + 16 * chance.NextDouble());
    }
}
