/*
 * Answers requests for friends and for metrics, with friends made up in the content. Answer picks
 * a handler by method and path, and null lets the backend ask the next service. What a player
 * reports goes into the user's record, where the races read the bests to measure their rivals. The
 * friends' own numbers are worked out from the content and the age of the account, and are not
 * stored.
 */
using System.Globalization;
using System.Text.Json.Nodes;

namespace MAVRO.Platform.Backend.Meta;

/// <summary>The friends of whoever linked an account. They are made up, and play a little every day.</summary>
internal sealed class MetaFriends(JsonObject content, TimeProvider clock) : IMetaService
{
    private const int Highscore = 0, Runs = 1, RunsADay = 2;

    public JsonObject? Answer(string method, string[] path, JsonObject body, JsonObject user) => (method, path) switch
    {
        ("GET", ["v2.0", "friends"]) => List(user),
        ("POST", ["v1.0", "metrics"]) => TakeMetrics(user, body["metrics"]!.AsObject()),
        ("POST", ["v1.0", "metrics", "friends"]) => GetMetrics(user, body["uids"]!.AsArray()),
        _ => null,
    };

    private JsonObject List(JsonObject user)
    {
        // Without a link the list is empty and the total 0.
        var friends = user["links"]!.AsArray().Count == 0 ? [] : Friends.Select(Describe).ToArray();
        return new() { ["friends"] = new JsonArray(friends), ["total"] = friends.Length };
    }

    /// <summary>Remembers how the player does.</summary>
    private JsonObject TakeMetrics(JsonObject user, JsonObject metrics)
    {
        var known = MetaMemory.In(user, "metrics");
        var best = metrics.Select(metric => metric.Value!).FirstOrDefault(metric => (int)metric["id"]! == Highscore);
        // This must come before the loop below, which overwrites the stored "0" that the score is
        // compared with. An equal score adds nothing.
        if ((long?)best?["value"] is { } score && score > ((long?)known["0"] ?? 0)) // rivals are chosen by it
        {
            user["bests"] ??= new JsonArray();
            user["bests"]!.AsArray().Add(new JsonObject { ["at"] = clock.GetUtcNow().UtcDateTime, ["score"] = score });
        }
        foreach (var (_, metric) in metrics) known[((int)metric!["id"]!).ToString(CultureInfo.InvariantCulture)] = (long)metric["value"]!;
        return [];
    }

    private JsonObject GetMetrics(JsonObject user, JsonArray ids)
    {
        // Fractions of a day count: after 3.4 days RunsADay * days is 6.8, cut to 6, and a friend
        // has 1 + 6 = 7 runs.
        var days = (clock.GetUtcNow().UtcDateTime - user["created"]!.GetValue<DateTime>()).TotalDays;
        return new()
        {
            ["metrics"] = new JsonArray([.. Friends.Where(friend => ids.Any(id => (string?)id == IdOf(friend))).Select(friend => new JsonObject
            {
                ["uid"] = IdOf(friend),
                ["entries"] = new JsonObject { ["0"] = MakeMetric(Highscore, (long)friend["highscore"]!), ["1"] = MakeMetric(Runs, 1 + (long)(RunsADay * days)) },
            })]),
        };
    }

    private IEnumerable<JsonNode> Friends => content["friends"]?.AsArray().Select(friend => friend!) ?? [];

    /// <summary>
    /// The id is made from the name, so a friend renamed in the content no longer matches an id
    /// given out before.
    /// </summary>
    private static string IdOf(JsonNode friend) => "friend-" + (string?)friend["name"];
    private static JsonObject Describe(JsonNode friend) => new() { ["uid"] = IdOf(friend), ["name"] = (string?)friend["name"], ["metadata"] = new JsonArray() };
    private static JsonObject MakeMetric(int id, long value) => new() { ["id"] = id, ["value"] = value };
}
