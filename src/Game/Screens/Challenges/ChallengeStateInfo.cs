/*
 * Carries what a screen needs to know of a challenge, so that it can be opened through navigation.
 * FromId looks up the challenge and its related one, and From copies their values into the info.
 * The popup with all prizes and the one about a line read it from their navigation context.
 */
using MAVRO.App;
using MAVRO.Challenges.Data;
using MAVRO.UI.Navigation;

namespace MAVRO.Screens.Challenges;

/// <summary>Which challenge a screen shows.</summary>
public sealed class ChallengeStateInfo : StateInfoWithCallbacks
{
    public string? ChallengeID { get; init; }
    /// <summary>
    /// None stands for having no related challenge; From writes the same when it is given null.
    /// </summary>
    public ChallengeKind RelatedChallengeKind { get; init; } = ChallengeKind.None;
    public string? TargetCity { get; init; }
    public ParticipationCost? ParticipationData { get; init; }
    public ChallengeKind ChallengeKind { get; init; } = ChallengeKind.Daily;

    /// <summary>One can set out from there.</summary>
    public bool accessEnabled { get; init; }

    /// <summary>
    /// The values are taken once, when the info is made, so a target city set later on the
    /// challenge doesn't reach it.
    /// </summary>
    public static ChallengeStateInfo From(ChallengeInstanceData challenge, ChallengeInstanceData? relatedChallenge, bool accessEnabled) => new()
    {
        ChallengeID = challenge.ChallengeID,
        RelatedChallengeKind = relatedChallenge?.Kind ?? ChallengeKind.None,
        TargetCity = challenge.TargetCity,
        ParticipationData = challenge.ParticipationCost,
        ChallengeKind = challenge.Kind,
        accessEnabled = accessEnabled
    };

    /// <summary>None for a challenge that isn't on.</summary>
    public static StateInfo[]? FromId(string? id, bool accessEnabled)
    {
        // Returns null, not an empty array, so callers must test for it. The id! below rests on a
        // challenge having been found for that ID.
        if (AppManagers.Challenges.GetChallenge(id) is not { } challenge) return null;
        var related = AppManagers.Challenges.GetChallenge(challenge.RelatedChallenge);
        return [From(challenge, related, accessEnabled), new AnalyticsStateInfo(id!)];
    }
}
