/*
 * Keeps the state of one challenge for one player, together with the rules it is played by. The
 * fields here are plain data; the other half of the partial class works out progress, stages,
 * access and claims from them. ChallengeModel holds the instances by id and changes them through
 * its own methods, which also send out the notice of a change, so a field written directly goes
 * unannounced.
 */
using MAVRO.Base.Json;
using MAVRO.Base.Numbers;
using MAVRO.Economy.Wallet;
using MAVRO.Run.Hints;
using MAVRO.Track.Mutators;

namespace MAVRO.Challenges.Data;

/// <summary>Files keep the numbers.</summary>
public enum ChallengeKind { Daily = 1, Meter = 2, City = 4, None = 65536 }

/// <summary>One challenge: its rules as they were when it began, and what the player has done in it.</summary>
public sealed partial class ChallengeInstanceData
{
    public const string DefaultCity = "default";

    [SerializedAs("challengeId")] public string? ChallengeID;
    [SerializedAs("currentSetEntryID")] public string? CurrentSetEntryID;
    [SerializedAs("default")] public bool Default;
    [SerializedAs("currentScore"), IgnoreIfDefault] public SafeLong CurrentScore;
    [SerializedAs("lastSeenScore"), IgnoreIfDefault] public SafeLong LastSeenScore;

    /// <summary>The stage that is open.</summary>
    [SerializedAs("lastSeenGroupId"), IgnoreIfDefault] public int LastSeenGroupId;
    [SerializedAs("startDate")] public DateTime StartDate;
    /// <summary>
    /// Exclusive: IsRunning is true from StartDate up to, but not at, this moment.
    /// </summary>
    [SerializedAs("endDate")] public DateTime EndDate;
    [SerializedAs("sunsetPeriodInSeconds")] public int SunsetPeriodInSeconds;
    [SerializedAs("multiplierOnStart"), IgnoreIfDefault] public int MultiplierOnStart = 1;
    [SerializedAs("eliteChallenge")] public EliteChallengeInstanceData? EliteChallenge;
    /// <summary>
    /// Has to be in rising order of RequiredScore, as the searches for targets stop at the first
    /// tier that fits. With tiers at 100, 200 and 300 and a score of 200, PreviousRewardTarget is
    /// 100 and NextRewardTarget 300.
    /// </summary>
    [SerializedAs("rewardStates")] public List<RewardTierData> RewardTiers = [];

    /// <summary>Hours from the start to the opening of each stage.</summary>
    [SerializedAs("rewardUnlockOffset")] public int[]? GroupRewardUnlockOffset;
    [SerializedAs("requirementsMultiplier")] public float RequirementsMultiplier = 1;
    [SerializedAs("roundingValue"), IgnoreIfDefault] public int RoundingValue;
    [SerializedAs("successParameter"), IgnoreIfDefault] public ChallengeSuccessParameter SuccessParameter;
    [SerializedAs("successBehaviour"), IgnoreIfDefault] public ChallengeSuccessBehaviour SuccessBehaviour;
    [SerializedAs("matchmakingId"), IgnoreIfDefault] public string? MatchmakingId;
    [SerializedAs("ruleSetId")] public string? RuleSetId;
    [SerializedAs("relatedChallenge"), IgnoreIfDefault] public string? RelatedChallenge;
    [SerializedAs("lastSubmittedScore"), IgnoreIfDefault] public SafeLong LastSubmittedScore;

    /// <summary>The end of access that was paid for, in Unix seconds.</summary>
    [SerializedAs("endAccess")] public double EndAccessTs = -1;
    [SerializedAs("requirements")] public ChallengeRequirements? Requirements;
    [SerializedAs("kind")] public ChallengeKind Kind;
    [SerializedAs("targetCity"), IgnoreIfDefault] public string? TargetCity;
    [SerializedAs("participationCost"), IgnoreIfDefault] public ParticipationCost? ParticipationCost;
    [SerializedAs("markAsSeen"), IgnoreIfDefault] public bool MarkAsSeen;
    [SerializedAs("accessed"), IgnoreIfDefault] public bool Accessed;
    [SerializedAs("runHint")] public RunHint? RunHint;
    /// <summary>
    /// Set along with EndAccessTs when access is paid for. While it is there,
    /// ResetAccessTransaction can undo the access and put EndAccessTs back to -1; once it is
    /// cleared, the payment stands.
    /// </summary>
    public Currency? PendingAccessTransaction;
    [SerializedAs("gameMode")] public string GameMode = "default";
    [SerializedAs("mutators")] public MutatorData[] Mutators = [];
}
