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
    [SerializedAs("fallbackChallenges"), TypedKeyReference(typeof(ChallengeSetEntry))] public string[]? FallbackChallengesIds;

    /// <summary>Goals grow with the player's multiplier.</summary>
    [SerializedAs("multiplierMapping")] public MultiplierMapping[] MultiplierMapping = [];
    [SerializedAs("matchmakingId")] public string? MatchmakingId;
    [SerializedAs("challengeEnabled"), Required] public bool ChallengeEnabled;

    /// <summary>The everyday one.</summary>
    [SerializedAs("default")] public bool Default;
    [SerializedAs("accessRequirement")] public RequirementsCollection? AccessRequirement;
    [SerializedAs("visibilityRequirement")] public RequirementsCollection? VisibilityRequirement;

    /// <summary>How many seconds rewards wait after the end. 0: for ever.</summary>
    [SerializedAs("sunsetPeriod")] public int SunsetPeriodInSeconds;
    [SerializedAs("ui")] public ChallengeUIData? UI;
    [SerializedAs("cooldownSkipCost")] public CurrencyConversionData? CooldownSkipCost;
    [SerializedAs("runHint"), TypedKeyReference(typeof(RunHint))] public string? RunHintId;

    private readonly string _fallbackKey = Guid.NewGuid().ToString();

    public IReadOnlyList<ChallengeSetEntry?> FallbackChallenges => KeyReference<ChallengeSetEntry>.GetArray(_fallbackKey, FallbackChallengesIds) ?? [];
    public RunHint? RunHint => KeyReference<RunHint>.Get(RunHintId);
}

/// <summary>Entries that follow each other in a span of time.</summary>
public sealed class ChallengeSet
{
    [SerializedAs("id"), Required] public string Id = "";
    [SerializedAs("timeSlot"), Required, TypedKeyReference(typeof(TimeSlotData))] public string TimeSlotId = "";
    [SerializedAs("challenges"), Required, TypedKeyReference(typeof(ChallengeSetEntry))] public string[] ChallengesIds = [];
    [SerializedAs("participation")] public RequirementsCollection? Participation;

    private readonly string _challengesKey = Guid.NewGuid().ToString();

    public TimeSlotData? TimeSlot => KeyReference<TimeSlotData>.Get(TimeSlotId);
    public IReadOnlyList<ChallengeSetEntry?> Challenges => KeyReference<ChallengeSetEntry>.GetArray(_challengesKey, ChallengesIds) ?? [];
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
    [SerializedAs("rewardTiers"), Required] public RewardTier[] RewardTiers = [];
    [SerializedAs("durationHours")] public int DurationHours = 24;

    /// <summary>Hours from the start to the opening of each stage.</summary>
    [SerializedAs("groupRewardUnlockOffset")] public int[]? GroupRewardUnlockOffset;
    [SerializedAs("participationCost")] public ParticipationCost? ParticipationCost;
    [SerializedAs("participationRequirement")] public RequirementsCollection? ParticipationRequirement;

    public string JsonKey => ID;
    public EliteChallenge? EliteChallenge => KeyReference<EliteChallenge>.Get(EliteChallengeId);
    public TimeSpan Duration => TimeSpan.FromHours(DurationHours);
}
