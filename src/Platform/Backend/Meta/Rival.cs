using System.Globalization;
using System.Text.Json.Nodes;

namespace MAVRO.Platform.Backend.Meta;

/// <summary>Somebody made up, whom the player competes with. All about them follows from the group's seed and the time, so nothing of it needs to be kept.</summary>
internal sealed record Rival(string Id, double Strength, double Form, double[] Runs, int Multiplier, string? Character, string? Board)
{
    private const double Weakest = 0.15, Strongest = 2.5;

    /// <summary>Their strengths lie around the player's own: some will always be ahead, some behind.</summary>
    public static IEnumerable<Rival> Make(int seed, int count, JsonNode? looks)
    {
        var random = new Random(seed);
        for (var i = 0; i < count; i++)
        {
            var rank = (i + random.NextDouble()) / count;
            var strength = Weakest * Math.Pow(Strongest / Weakest, rank);
            var runs = Enumerable.Range(0, 6).Select(_ => random.NextDouble()).Order().ToArray();
            yield return new($"rival-{seed:x8}-{i}", strength, 0.6 + (0.7 * random.NextDouble()), runs, 1 + (int)(29 * rank * random.NextDouble()), Pick(random, looks?["characters"]), Pick(random, looks?["boards"]));
        }
    }

    /// <param name="level">The score that the player is good for.</param>
    /// <param name="progress">How much of the competition is over, from 0 to 1.</param>
    public long ScoreAt(double progress, long level)
    {
        var made = Runs.Count(moment => moment <= progress);
        return (long)(level * Strength * Math.Sqrt((double)made / Runs.Length));
    }

    /// <summary>In the competition before.</summary>
    public long ScoreBefore(long level) => (long)(level * Strength * Form);

    /// <summary>What is told of them, besides a name: players without one get one from the game.</summary>
    public JsonObject Describe(params IEnumerable<(string Key, string? Value)> more)
    {
        (string, string?)[] known = [("multiplier", Multiplier.ToString(CultureInfo.InvariantCulture)), ("character", Character), ("board", Board)];
        return new() { ["uid"] = Id, ["metadata"] = MakeMetadata([.. known, .. more]) };
    }

    public static JsonArray MakeMetadata(IEnumerable<(string Key, string? Value)> entries) =>
        new([.. entries.Where(entry => entry.Value != null).Select(entry => new JsonObject { ["key"] = entry.Key, ["value"] = entry.Value })]);

    private static string? Pick(Random random, JsonNode? names) => names is JsonArray { Count: > 0 } all ? (string?)all[random.Next(all.Count)] : null;
}
