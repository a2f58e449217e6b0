/*
 * Runs challenges and a weekly tournament for a player against made-up rivals. Joining puts a
 * group into the user's record, with its times, level, score and a random seed. Each answer draws
 * the rivals anew from that seed and works out their scores for the present moment, so they are
 * not stored. Scores sent in change only the player's part of the group. Challenges are kept by
 * id, the tournament as a single group that the next one replaces. Times are kept in universal
 * time, while days and weeks are cut at local midnight.
 */
using System.Globalization;
using System.Net;
using System.Text.Json.Nodes;

namespace MAVRO.Platform.Backend.Meta;

/// <summary>Lets players compete: in challenges, in the tournament of the week. Days and weeks are those of the player's own clock.</summary>
internal sealed class MetaRaces(JsonObject content, TimeProvider clock, Random chance, Func<IReadOnlyDictionary<string, Contest>> contests) : IMetaService
{
    /// <summary>What a first group is measured by.</summary>
    private const long BeginnersScore = 5000;

    /// <summary>The weakest and the best of a tournament beside what the player is good for: some will always be ahead, some behind.</summary>
    private const double Weakest = 0.15, Strongest = 3;

    private DateTime Now => clock.GetUtcNow().UtcDateTime;
    private DateTime Today => clock.GetLocalNow().Date;

    public JsonObject? Answer(string method, string[] path, JsonObject body, JsonObject user) => (method, path) switch
    {
        ("GET", ["v2.0", "challenge", var id, "group"]) => GetChallenge(user, id),
        ("POST", ["v1.0", "challenge", "group"]) => JoinChallenge(user, body),
        ("POST", ["v1.0", "challenge", "score"]) => TakeScores(user, body["scores"]!.AsArray()),
        ("GET", ["v3.0", "tournament", "group"]) => GetTournament(user),
        ("POST", ["v3.0", "tournament", "group"]) => JoinTournament(user, body["tournamentId"]!.GetValue<string>()),
        _ => null,
    };

    /// <summary>
    /// A group that has ended is still shown, so its result can be fetched afterwards.
    /// </summary>
    private JsonObject GetChallenge(JsonObject user, string id) =>
        DescribeChallenge(user, Known(user["challenges"]?[id]) ?? throw new Refusal(HttpStatusCode.NotFound, "The player has no group in this challenge."));

    private JsonObject JoinChallenge(JsonObject user, JsonObject request)
    {
        var id = request["challengeID"]!.GetValue<string>();
        if (Known(user["challenges"]?[id]) is { } known && EndOf(known) > Now) return DescribeChallenge(user, known); // asked again, since the answer was lost
        var level = BeginnersScore * Math.Max(1, request["matchmakingStartValue"]!.GetValue<int>());
        var contestId = id[..Math.Max(0, id.LastIndexOf('_'))]; // the country stands behind it
        // A contest that isn't known lasts for today alone. At level 5000 its goals are 1000 and
        // 10000, which gives the rivals bounds of 400 and 12000 below. The bounds are kept in the
        // group, so they hold even if the contest changes.
        var contest = contests().GetValueOrDefault(contestId) ?? new(ToUniversal(Today), ToUniversal(Today.AddDays(1)), level / 5, level * 2);
        var group = MakeGroup(contest.Start, contest.End, level);
        (group["lowest"], group["highest"]) = (0.4 * contest.LowestGoal, 1.2 * contest.HighestGoal);
        MetaMemory.In(user, "challenges")[id] = group;
        return DescribeChallenge(user, group);
    }

    private JsonObject GetTournament(JsonObject user) =>
        DescribeTournament(user, Known(user["tournament"]) ?? throw new Refusal(HttpStatusCode.NotFound, "The player has no group."));

    /// <summary>The week begins on Monday.</summary>
    private JsonObject JoinTournament(JsonObject user, string id)
    {
        var old = Known(user["tournament"]);
        if (old != null && EndOf(old) > Now) throw new Refusal(HttpStatusCode.Conflict, "The player has a group this week.");
        // DayOfWeek starts with Sunday as 0: Sunday goes back (0 + 6) % 7 = 6 days, Monday 0,
        // Wednesday 2.
        var monday = Today.AddDays(-(((int)Today.DayOfWeek + 6) % 7));
        var past = (long?)old?["score"] ?? 0;
        // The highest of three: with 8000 in the old group and a best run of 30000 the level is
        // 15000, and a newcomer gets 5000.
        var group = MakeGroup(ToUniversal(monday), ToUniversal(monday.AddDays(7)), Math.Max(Math.Max(past, BestOf(user, Now) / 2), BeginnersScore));
        (group["id"], group["past"], group["week"]) = (id, past, ISOWeek.GetWeekOfYear(monday));
        user["tournament"] = group;
        return DescribeTournament(user, group);
    }

    /// <summary>A score of the tournament comes as the value for matchmaking, one of a challenge among what is told of the player.</summary>
    private JsonObject TakeScores(JsonObject user, JsonArray scores)
    {
        // An id that fits no group is passed over. A challenge score that is no number fails the
        // whole request, and the backend then puts its former memory back, which also undoes the
        // entries already taken.
        foreach (var entry in scores)
        {
            var (id, metadata) = (entry!["tournamentId"]!.GetValue<string>(), entry["metadata"]!.AsArray());
            var told = (string?)metadata.FirstOrDefault(fact => (string?)fact!["key"] == "score")?["value"];
            if (user["challenges"]?[id] is JsonObject challenge) Take(challenge, long.Parse(told ?? "0", CultureInfo.InvariantCulture), metadata);
            else if (user["tournament"] is JsonObject tournament && (string?)tournament["id"] == id)
                Take(tournament, entry["matchmakingValue"]!.GetValue<long>(), metadata);
        }
        return [];
    }

    private void Take(JsonObject group, long score, JsonArray metadata)
    {
        // Only a better score before the end counts. It brings its metadata along, so that both
        // belong to the same run.
        if (EndOf(group) <= Now || score <= (long)group["score"]!) return;
        (group["score"], group["metadata"]) = (score, metadata.DeepClone());
    }

    /// <summary>A group that begins another day was made while the clock was wrong: nobody waits a year for its end.</summary>
    private JsonObject? Known(JsonNode? group) => group is JsonObject known && StartOf(known) < Now.AddDays(1) ? known : null;

    private static DateTime StartOf(JsonObject group) => group["start"]!.GetValue<DateTime>();

    /// <summary>
    /// Start and end are converted each on its own, so a day on which the clocks change can have 23
    /// or 25 hours. The date must be of unspecified kind, as Today is, or the conversion may throw.
    /// </summary>
    private DateTime ToUniversal(DateTime local) => TimeZoneInfo.ConvertTimeToUtc(local, clock.LocalTimeZone);
    private static DateTime EndOf(JsonObject group) => group["end"]!.GetValue<DateTime>();

    /// <summary>The best run that the player had told of at a moment.</summary>
    private static long BestOf(JsonObject user, DateTime moment)
    {
        var bests = (user["bests"] as JsonArray)?.LastOrDefault(best => best!["at"]!.GetValue<DateTime>() <= moment);
        return (long?)bests?["score"] ?? 0;
    }

    /// <summary>
    /// The score is 0L because it is read back with a cast to long, which does not convert an int
    /// held in memory.
    /// </summary>
    private JsonObject MakeGroup(DateTime start, DateTime end, long level) => new()
    {
        ["start"] = start,
        ["end"] = end,
        ["joined"] = Now,
        ["seed"] = chance.Next(),
        ["level"] = level,
        ["score"] = 0L,
        ["metadata"] = new JsonArray(),
    };

    private (double Progress, IEnumerable<Rival> Rivals) Open(JsonObject group, JsonNode? rules)
    {
        var (start, length) = (StartOf(group), EndOf(group) - StartOf(group));
        // The share of the time that was gone when the player joined: noon on Wednesday is 2.5 of
        // 7 days, about 0.36.
        var joined = ((group["joined"]?.GetValue<DateTime>() ?? start) - start) / length;
        // Seed, count and looks all shape the rivals, so changing the last two in the content also
        // changes the rivals of groups that are running.
        var rivals = Rival.Make((int)group["seed"]!, (int?)rules?["rivals"] ?? 0, length.TotalDays, Math.Clamp(joined, 0, 1), content["looks"]);
        return ((Now - start) / length, rivals);
    }

    /// <summary>
    /// Equal steps in rank multiply by equal factors: between 400 and 12000, rank 0.5 gives about
    /// 2191 and not 6200. The lowest must be above 0.
    /// </summary>
    private static double Between(double lowest, double highest, double rank) => lowest * Math.Pow(highest / lowest, rank);

    private JsonObject DescribeChallenge(JsonObject user, JsonObject group)
    {
        var (progress, rivals) = Open(group, content["challenge"]);
        var level = (long)group["level"]!;
        var (lowest, highest) = ((double?)group["lowest"] ?? Weakest * level, (double?)group["highest"] ?? Strongest * level);
        // The player's own score has no member here: it travels in the metadata that came with it.
        var me = new JsonObject { ["uid"] = user["id"]!.DeepClone(), ["metadata"] = group["metadata"]!.DeepClone() };
        var others = rivals.Select(rival =>
        {
            var score = rival.ScoreAt(progress, _ => Between(lowest, highest, rival.Rank));
            return rival.Describe(("score", score.ToString(CultureInfo.InvariantCulture)));
        });
        return Wrap(group, [me, .. others]);
    }

    /// <summary>The others learn as well: who gets better during the week has better rivals from then on.</summary>
    private JsonObject DescribeTournament(JsonObject user, JsonObject group)
    {
        var (progress, rivals) = Open(group, content["tournament"]);
        var (start, length, level) = (StartOf(group), EndOf(group) - StartOf(group), (long)group["level"]!);
        var me = new JsonObject
        {
            ["uid"] = user["id"]!.DeepClone(),
            ["metadata"] = group["metadata"]!.DeepClone(),
            ["scores"] = MakeScores((long)group["score"]!, (long)group["past"]!),
        };
        var others = rivals.Select(rival =>
        {
            var (player, strength) = (rival.Describe(), Between(Weakest, Strongest, rival.Rank));
            // Each run is measured by what the player had told of by then. With level 5000 and a
            // first best of 20000 told on Tuesday, earlier runs still use 5000 and later ones
            // 10000, so scores already shown don't change.
            var score = rival.ScoreAt(progress, moment => strength * Math.Max(level, BestOf(user, start + moment * length) / 2));
            player["scores"] = MakeScores(score, (long)(level * strength * rival.Form));
            return player;
        });
        var answer = Wrap(group, [me, .. others]);
        var told = answer["group"]!;
        told["week"] = group["week"]?.DeepClone() ?? ISOWeek.GetWeekOfYear(start);
        told["tournamentId"] = group["id"]!.DeepClone();
        told["currentTournamentId"] = group["id"]!.DeepClone();
        told["brackets"] = new JsonObject { ["past"] = MakeBrackets(level), ["current"] = MakeBrackets(level) };
        return answer;
    }

    /// <summary>Places decide, but a stroll wins no medal.</summary>
    private JsonObject MakeBrackets(long level)
    {
        var (rules, bounds) = (content["tournament"], new JsonObject());
        // The content gives each bound as a share of the level: 0.5 at level 15000 is 7500.
        foreach (var (bracket, part) in rules?["bounds"] as JsonObject ?? []) bounds[bracket] = Round((double)part! * level);
        return new()
        {
            ["matchmaking"] = new JsonObject { ["bracketMaxUsers"] = rules?["bracketMaxUsers"]?.DeepClone() ?? new JsonObject() },
            ["bounds"] = bounds,
        };
    }

    /// <summary>To a number that one can keep in mind.</summary>
    private static long Round(double score)
    {
        // Keeps two leading digits: 12345 has the step 1000 and becomes 12000, while 87 has the
        // step 1 and stays. At least 1 goes into the logarithm, which has no finite value at 0.
        var step = Math.Pow(10, Math.Max(0, Math.Floor(Math.Log10(Math.Max(1, score))) - 1));
        return (long)(Math.Round(score / step) * step);
    }

    private static JsonObject MakeScores(long current, long past) => new() { ["current"] = current, ["past"] = past };

    private static JsonObject Wrap(JsonObject group, JsonNode[] players) => new()
    {
        ["group"] = new JsonObject { ["start"] = group["start"]!.DeepClone(), ["end"] = group["end"]!.DeepClone(), ["players"] = new JsonArray(players) },
    };
}
