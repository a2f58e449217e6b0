using System.Globalization;
using System.Net;
using System.Text.Json.Nodes;

namespace MAVRO.Platform.Backend.Meta;

/// <summary>Lets players compete: in challenges that last a day, in the tournament of the week.</summary>
internal sealed class MetaRaces(JsonObject content, TimeProvider clock) : IMetaService
{
    /// <summary>What a first group is measured by.</summary>
    private const long BeginnersScore = 5000;

    private DateTime Now => clock.GetUtcNow().UtcDateTime;

    public JsonObject? Answer(string method, string[] path, JsonObject body, JsonObject user) => (method, path) switch
    {
        ("GET", ["v2.0", "challenge", var id, "group"]) => GetChallenge(user, id),
        ("POST", ["v1.0", "challenge", "group"]) => JoinChallenge(user, body),
        ("POST", ["v1.0", "challenge", "score"]) => TakeScores(user, body["scores"]!.AsArray()),
        ("GET", ["v3.0", "tournament", "group"]) => GetTournament(user),
        ("POST", ["v3.0", "tournament", "group"]) => JoinTournament(user, body["tournamentId"]!.GetValue<string>()),
        _ => null,
    };

    private JsonObject GetChallenge(JsonObject user, string id) => DescribeChallenge(user, user["challenges"]?[id] as JsonObject ?? throw new Refusal(HttpStatusCode.NotFound, "The player has no group in this challenge."));

    private JsonObject JoinChallenge(JsonObject user, JsonObject request)
    {
        var id = request["challengeID"]!.GetValue<string>();
        if (user["challenges"]?[id] is JsonObject known && EndOf(known) > Now) return DescribeChallenge(user, known); // asked again, since the answer was lost
        var level = BeginnersScore * Math.Max(1, request["matchmakingStartValue"]!.GetValue<int>());
        var group = MakeGroup(Now.Date, Now.Date.AddDays(1), level);
        MetaMemory.In(user, "challenges")[id] = group;
        return DescribeChallenge(user, group);
    }

    private JsonObject GetTournament(JsonObject user) => DescribeTournament(user, user["tournament"] as JsonObject ?? throw new Refusal(HttpStatusCode.NotFound, "The player has no group."));

    /// <summary>The week begins on Monday.</summary>
    private JsonObject JoinTournament(JsonObject user, string id)
    {
        var old = user["tournament"] as JsonObject;
        if (old != null && EndOf(old) > Now) throw new Refusal(HttpStatusCode.Conflict, "The player has a group this week.");
        var start = Now.Date.AddDays(-(((int)Now.DayOfWeek + 6) % 7));
        var past = (long?)old?["score"] ?? 0;
        var group = MakeGroup(start, start.AddDays(7), Math.Max(Math.Max(past, BestOf(user) / 2), BeginnersScore));
        (group["id"], group["past"]) = (id, past);
        user["tournament"] = group;
        return DescribeTournament(user, group);
    }

    /// <summary>A score of the tournament comes as the value for matchmaking, one of a challenge among what is told of the player.</summary>
    private JsonObject TakeScores(JsonObject user, JsonArray scores)
    {
        foreach (var entry in scores)
        {
            var (id, metadata) = (entry!["tournamentId"]!.GetValue<string>(), entry["metadata"]!.AsArray());
            var told = (string?)metadata.FirstOrDefault(fact => (string?)fact!["key"] == "score")?["value"];
            if (user["challenges"]?[id] is JsonObject challenge) Take(challenge, long.Parse(told ?? "0", CultureInfo.InvariantCulture), metadata);
            else if (user["tournament"] is JsonObject tournament && (string?)tournament["id"] == id) Take(tournament, entry["matchmakingValue"]!.GetValue<long>(), metadata);
        }
        return [];
    }

    private void Take(JsonObject group, long score, JsonArray metadata)
    {
        if (EndOf(group) <= Now || score <= (long)group["score"]!) return;
        (group["score"], group["metadata"]) = (score, metadata.DeepClone());
    }

    private static DateTime EndOf(JsonObject group) => group["end"]!.GetValue<DateTime>();
    private static long BestOf(JsonObject user) => (long?)user["metrics"]?["0"] ?? 0;

    private static JsonObject MakeGroup(DateTime start, DateTime end, long level) => new()
    {
        ["start"] = start,
        ["end"] = end,
        ["seed"] = Random.Shared.Next(),
        ["level"] = level,
        ["score"] = 0L,
        ["metadata"] = new JsonArray(),
    };

    private (double Progress, long Level, IEnumerable<Rival> Rivals) Open(JsonObject group, JsonNode? rules)
    {
        var (start, end) = (group["start"]!.GetValue<DateTime>(), EndOf(group));
        return ((Now - start) / (end - start), (long)group["level"]!, Rival.Make((int)group["seed"]!, (int?)rules?["rivals"] ?? 0, content["looks"]));
    }

    private JsonObject DescribeChallenge(JsonObject user, JsonObject group)
    {
        var (progress, level, rivals) = Open(group, content["challenge"]);
        var me = new JsonObject { ["uid"] = user["id"]!.DeepClone(), ["metadata"] = group["metadata"]!.DeepClone() };
        var others = rivals.Select(rival => rival.Describe(("score", rival.ScoreAt(progress, level).ToString(CultureInfo.InvariantCulture))));
        return Wrap(group, [me, .. others]);
    }

    private JsonObject DescribeTournament(JsonObject user, JsonObject group)
    {
        var (progress, level, rivals) = Open(group, content["tournament"]);
        var me = new JsonObject { ["uid"] = user["id"]!.DeepClone(), ["metadata"] = group["metadata"]!.DeepClone(), ["scores"] = MakeScores((long)group["score"]!, (long)group["past"]!) };
        var others = rivals.Select(rival =>
        {
            var player = rival.Describe();
            player["scores"] = MakeScores(rival.ScoreAt(progress, level), rival.ScoreBefore(level));
            return player;
        });
        var answer = Wrap(group, [me, .. others]);
        var told = answer["group"]!;
        told["week"] = ISOWeek.GetWeekOfYear(group["start"]!.GetValue<DateTime>());
        told["tournamentId"] = group["id"]!.DeepClone();
        told["currentTournamentId"] = group["id"]!.DeepClone();
        told["brackets"] = new JsonObject { ["past"] = MakeBrackets(), ["current"] = MakeBrackets() };
        return answer;
    }

    /// <summary>Places decide alone: no bracket asks for a score.</summary>
    private JsonObject MakeBrackets() => new()
    {
        ["matchmaking"] = new JsonObject { ["bracketMaxUsers"] = content["tournament"]?["bracketMaxUsers"]?.DeepClone() ?? new JsonObject() },
        ["bounds"] = new JsonObject(),
    };

    private static JsonObject MakeScores(long current, long past) => new() { ["current"] = current, ["past"] = past };

    private static JsonObject Wrap(JsonObject group, JsonNode[] players) => new()
    {
        ["group"] = new JsonObject { ["start"] = group["start"]!.DeepClone(), ["end"] = group["end"]!.DeepClone(), ["players"] = new JsonArray(players) },
    };
}
