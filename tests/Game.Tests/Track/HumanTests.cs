using MAVRO.Game.Tests.Track.Humans;

namespace MAVRO.Game.Tests.Track;

/// <summary>How long people last. Whoever changes the track or the motor looks here whether it is still fun.</summary>
public sealed class HumanTests
{
    private const float Longest = 600;

    /// <summary>A line for each run: <c>dotnet MAVRO.Game.Tests.dll humans average 1 20</c> plays 20 seeds from the first on.</summary>
    internal static void Tell(string skill, int first, int count)
    {
        for (var seed = first; seed < first + count; seed++) Console.WriteLine($"{seed}\t{Play(Array.Find(Skill.All, known => known.Name == skill)!, seed)}");
    }

    private static Human Play(Skill skill, int seed)
    {
        using var street = new CityStreet(seed);
        var human = new Human(street, skill, seed);
        human.Play(Longest);
        return human;
    }
}
