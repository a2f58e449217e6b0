using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Conditions;
using MAVRO.Economy.Schedule;
using MAVRO.Economy.Wallet;
using MAVRO.Run.GameModes;
using MAVRO.Run.Hints;
using MAVRO.Run.Milestones;
using MAVRO.Run.Scoring;
using MAVRO.Track.Mutators;

namespace MAVRO.Challenges.Data;

/// <summary>One challenge: who may play it, where, and what it asks for on which day.</summary>
public sealed class ChallengeData
{
    [SerializedAs("id"), Required] public string Id = "";
    [SerializedAs("gameMode"), TypedKeyReference(typeof(GameModeEntry))] public string GameMode = "default";
    [SerializedAs("mutators")] public MutatorData[] Mutators = [];
    [SerializedAs("kind"), EnumAsString] public ChallengeKind Kind;

    /// <summary>"default" is the city of the season.</summary>
    [SerializedAs("targetCity")] public string? TargetCity;

    /// <summary>Made together with this one, and fed by the same runs.</summary>
    [SerializedAs("relatedChallenge")] public string? RelatedChallenge;
    [SerializedAs("milestone")] public MilestoneDisplayData? MilestoneDisplayData;
    [SerializedAs("seasonChallengeSets")] public ChallengeSet[] SeasonChallengeSets = [];

    /// <summary>Take turns, day by day, when no set is on.</summary>
    [SerializedAs("fallbackChallenges"), TypedKeyReference(typeof(ChallengeSetEntry)), ArrayMinItems(1)] public string[]? FallbackChallengesIds;

    /// <summary>Goals grow with the player's multiplier.</summary>
    [SerializedAs("multiplierMapping"), ArrayMinItems(1)] public MultiplierMapping[] MultiplierMapping = [];
    [SerializedAs("matchmakingId")] public string? MatchmakingId;
    [SerializedAs("challengeEnabled"), Required] public bool ChallengeEnabled;

    /// <summary>It is the everyday one, the Daily Post.</summary>
    [SerializedAs("default")] public bool Default;
    [SerializedAs("accessRequirement")] public RequirementsCollection? AccessRequirement;
    [SerializedAs("visibilityRequirement")] public RequirementsCollection? VisibilityRequirement;

    /// <summary>How many seconds rewards wait after the end. 0: for ever.</summary>
    [SerializedAs("sunsetPeriod")] public int SunsetPeriodInSeconds;
    [SerializedAs("ui")] public ChallengeUIData? UI;
    [SerializedAs("cooldownSkipCost")] public CurrencyConversionData? CooldownSkipCost;
    [SerializedAs("runHint"), TypedKeyReference(typeof(RunHint))] public string? RunHintId;

    private static readonly DateTime _longAgo = new(2020, 1, 1, 0, 0, 0, DateTimeKind.Local);
    private readonly string _fallbackKey = Guid.NewGuid().ToString();

    public IReadOnlyList<ChallengeSetEntry?> FallbackChallenges => KeyReference<ChallengeSetEntry>.GetArray(_fallbackKey, FallbackChallengesIds) ?? [];
    public RunHint? RunHint => KeyReference<RunHint>.Get(RunHintId);

    /// <summary>How goals grow for a player with this multiplier. Of equal mappings the first counts.</summary>
    public void GetRequirementsMultiplier(int baseMultiplier, out float multiplier, out int rounding)
    {
        var best = MultiplierMapping.Where(mapping => mapping.ScoreMultiplierMinimum <= baseMultiplier).MaxBy(mapping => mapping.ScoreMultiplierMinimum);
        (multiplier, rounding) = best == null ? (1, 0) : (best.RequirementsMultiplier, best.MultiplierRounding);
    }

    public ChallengeSet? GetChallengeSetForDate(DateTime date) => Array.Find(SeasonChallengeSets, set =>
    {
        var slot = AppManagers.Scheduler.GetTimeSlotStatus(set.TimeSlot);
        return slot.StartTime <= date && date <= slot.EndTime;
    });

    /// <summary>What is asked for at that moment, and since when. None between sets without a fallback.</summary>
    /// <param name="set">None for a fallback.</param>
    public ChallengeSetEntry? GetChallengeEntryForDate(DateTime date, out DateTime start, out ChallengeSet? set)
    {
        set = GetChallengeSetForDate(date);
        return set == null ? GetFallBackChallenge(date, out start) : set.GetChallengeEntry(date, out start);
    }

    /// <summary>After the last set they take turns, a day each.</summary>
    public ChallengeSetEntry? GetFallBackChallenge(DateTime date, out DateTime start)
    {
        start = DateTime.MinValue;
        var (last, fallbacks) = (GetLatestChallengeSetEndDate(), FallbackChallenges);
        if (fallbacks.Count == 0 || date < last) return null;
        var days = (int)(date - last).TotalDays;
        start = last.AddDays(days);
        return fallbacks[days % fallbacks.Count];
    }

    /// <summary>The end of the set that stands last. Without any, a day long past, so that fallbacks can be counted from it.</summary>
    public DateTime GetLatestChallengeSetEndDate() => SeasonChallengeSets.LastOrDefault()?.GetEndDate() ?? _longAgo;
}

/// <summary>Entries that follow each other in a span of time.</summary>
public sealed class ChallengeSet
{
    [SerializedAs("id"), Required] public string Id = "";
    [SerializedAs("timeSlot"), Required, TypedKeyReference(typeof(TimeSlotData))] public string TimeSlotId = "";
    [SerializedAs("challenges"), Required, TypedKeyReference(typeof(ChallengeSetEntry)), ArrayMinItems(1)] public string[] ChallengesIds = [];
    [SerializedAs("participation")] public RequirementsCollection? Participation;

    private readonly string _challengesKey = Guid.NewGuid().ToString();

    public TimeSlotData? TimeSlot => KeyReference<TimeSlotData>.Get(TimeSlotId);
    public IReadOnlyList<ChallengeSetEntry?> Challenges => KeyReference<ChallengeSetEntry>.GetArray(_challengesKey, ChallengesIds) ?? [];

    /// <summary>Entries follow each other from the start of the slot. None once the last is over.</summary>
    public ChallengeSetEntry? GetChallengeEntry(DateTime date, out DateTime start)
    {
        start = AppManagers.Scheduler.GetTimeSlotStatus(TimeSlot).StartTime;
        foreach (var entry in Challenges)
        {
            if (entry == null) continue;
            if (date < start + entry.Duration) return entry;
            start += entry.Duration;
        }
        return null;
    }

    public DateTime GetEndDate() => AppManagers.Scheduler.GetTimeSlotStatus(TimeSlot).StartTime.AddHours(Challenges.Sum(entry => entry?.DurationHours ?? 0));
}

/// <summary>What a challenge asks for on one day.</summary>
public sealed class ChallengeSetEntry : IJsonKey
{
    [JsonKey, SerializedAs("id")] public string ID = "";
    [SerializedAs("eliteChallenge"), TypedKeyReference(typeof(EliteChallenge))] public string? EliteChallengeId;
    [SerializedAs("ruleSetId")] public string? RuleSetId;
    [SerializedAs("successParameter"), EnumAsString, Required] public ChallengeSuccessParameter SuccessParameter;
    [SerializedAs("successBehaviour"), EnumAsString, Required] public ChallengeSuccessBehaviour SuccessBehaviour;

    /// <summary>The lowest goal first.</summary>
    [SerializedAs("rewardTiers"), Required, ArrayMinItems(1)] public RewardTier[] RewardTiers = [];
    [SerializedAs("durationHours"), MinimumValue(1)] public int DurationHours = 24;

    /// <summary>Hours from the start to the opening of each stage.</summary>
    [SerializedAs("groupRewardUnlockOffset")] public int[]? GroupRewardUnlockOffset;
    [SerializedAs("participationCost")] public ParticipationCost? ParticipationCost;
    [SerializedAs("participationRequirement")] public RequirementsCollection? ParticipationRequirement;

    public string JsonKey => ID;
    public EliteChallenge? EliteChallenge => KeyReference<EliteChallenge>.Get(EliteChallengeId);
    public TimeSpan Duration => TimeSpan.FromHours(DurationHours);
}
