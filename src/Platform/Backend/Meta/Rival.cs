using System.Globalization;
using System.Text.Json.Nodes;

namespace MAVRO.Platform.Backend.Meta;

/// <summary>Somebody made up, whom the player competes with. All about them follows from the group's seed and the time, so nothing of it needs to be kept.</summary>
/// <param name="Rank">From 0, the weakest of the group, to 1.</param>
/// <param name="Form">How well last week went.</param>
/// <param name="Runs">When, from 0 to 1, and how well.</param>
internal sealed record Rival(string Id, double Rank, double Form, (double Moment, double Quality)[] Runs, int Multiplier, string? Character, string? Board)
{
    private const double GivesUp = 0.15, ComesLate = 0.12;

    /// <summary>How many play at each hour of the day: before work, over lunch, and most of all in the evening.</summary>
    private static readonly double[] _rhythm = [0.5, 0.3, 0.2, 0.1, 0.1, 0.2, 0.6, 1.2, 1, 0.7, 0.7, 0.8, 1.3, 1.1, 0.8, 1, 1.2, 1.4, 1.5, 1.6, 1.7, 1.5, 1.1, 0.8];

    /// <param name="joined">When the group was made, from 0 to 1: of those who had run by then.</param>
    public static IEnumerable<Rival> Make(int seed, int count, double days, double joined, JsonNode? looks)
    {
        var random = new Random(seed);
        for (var i = 0; i < count; i++)
        {
            var rank = (i + random.NextDouble()) / count;
            var form = 0.6 + 0.4 * random.NextDouble();
            var runs = MakeRuns(random, days, joined);
            var multiplier = 1 + (int)(29 * rank * random.NextDouble());
            var (character, board) = (Pick(random, looks?["characters"]), Pick(random, looks?["boards"]));
            yield return new($"rival-{seed:x8}-{i}", rank, form, runs, multiplier, character, board);
        }
    }

    /// <summary>The best run up to a moment. It only ever grows.</summary>
    /// <param name="reach">What the rival is good for at the moment of a run.</param>
    public long ScoreAt(double progress, Func<double, double> reach) =>
        Runs.Where(run => run.Moment <= progress).Select(run => (long)(run.Quality * reach(run.Moment))).DefaultIfEmpty().Max();

    /// <summary>What is told of them, besides a name: players without one get one from the game.</summary>
    public JsonObject Describe(params IEnumerable<(string Key, string? Value)> more)
    {
        (string, string?)[] known = [("multiplier", Multiplier.ToString(CultureInfo.InvariantCulture)), ("character", Character), ("board", Board)];
        return new() { ["uid"] = Id, ["metadata"] = MakeMetadata([.. known, .. more]) };
    }

    public static JsonArray MakeMetadata(IEnumerable<(string Key, string? Value)> entries) =>
        new([.. entries.Where(entry => entry.Value != null).Select(entry => new JsonObject { ["key"] = entry.Key, ["value"] = entry.Value })]);

    /// <summary>Some lose interest, and some have their best run when nobody reckons with them any more.</summary>
    private static (double, double)[] MakeRuns(Random random, double days, double joined)
    {
        var (mood, runs) = (random.NextDouble(), new List<(double, double)> { (joined * random.NextDouble(), 0.15 + 0.4 * random.NextDouble()) });
        var last = mood < GivesUp ? 0.4 : 1;
        for (var i = random.Next(2, 4 + (int)days); i > 0; i--)
        {
            var moment = (random.Next((int)Math.Max(1, days)) + PickHour(random) / 24) / days;
            if (moment <= last) runs.Add((moment, 0.3 + 0.7 * random.NextDouble()));
        }
        if (mood > 1 - ComesLate) runs.Add((1 - 0.04 * random.NextDouble() / days, 1.1));
        return [.. runs];
    }

    private static double PickHour(Random random)
    {
        var (left, hour) = (random.NextDouble() * _rhythm.Sum(), 0);
        while (left >= _rhythm[hour]) left -= _rhythm[hour++];
        return hour + left / _rhythm[hour];
    }

    private static string? Pick(Random random, JsonNode? names) => names is JsonArray { Count: > 0 } all ? (string?)all[random.Next(all.Count)] : null;
}
