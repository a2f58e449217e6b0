/*
 * Connects the challenge manager with two general systems when it is constructed. It registers
 * four requirement types, whose classes below answer from the manager's challenges or from the
 * game data, and it hands ClaimForFilm to the advert placements that pay a challenge tier. The
 * requirements look everything up when validated, so they hold no state beyond their data.
 */
using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Conditions;

namespace MAVRO.Challenges;

// What the game data asks about challenges, and what films do in them.
public partial class ChallengeManager
{
    public ChallengeManager()
    {
        RequirementsFactory.Add<RequirementHasUnclaimedChallenge>(RequirementType.HasUnclaimedChallenge);
        RequirementsFactory.Add<RequirementHoursSinceChallengeStartPopup>(RequirementType.HoursSinceChallengeStartPopup);
        // This type and the next need the data, because its Value is the id of the challenge they
        // ask about.
        RequirementsFactory.Add(RequirementType.ShouldShowChallengeOnBoarding, static data => new RequirementHasNewChallengeType(data));
        RequirementsFactory.Add(RequirementType.ChallengeActive, static data => new RequirementChallengeActive(data));
        // Both placements share one handler, bound to this instance. Assigning by key means that a
        // manager constructed later takes over.
        AdPlacementsManager.Deeds[AdPlacementOptionsId.ChallengeRewardDoublerID.ToString()] = ClaimForFilm;
        AdPlacementsManager.Deeds[AdPlacementOptionsId.ChallengeRewardID.ToString()] = ClaimForFilm;
    }
}

public sealed class RequirementHasUnclaimedChallenge : AbstractRequirementInstance
{
    public override bool Validate() => AppManagers.Challenges.GetAllChallenges().Exists(AppManagers.Challenges.NeedsToClaimPreviousChallenge);
}

/// <summary>There is one to show. The hours have never mattered.</summary>
public sealed class RequirementHoursSinceChallengeStartPopup : AbstractRequirementInstance
{
    public override bool Validate() => AppManagers.Challenges.GetNextChallengeToShow() != null;
}

public sealed class RequirementHasNewChallengeType(RequirementData data) : AbstractRequirementInstance
{
    /// <summary>
    /// An id without a built challenge gives false, not an error.
    /// </summary>
    public override bool Validate() => AppManagers.Challenges.GetChallenge(data.Value) is { MarkAsSeen: false } challenge && AppManagers.Challenges.Access.DoesPlayerQualify(challenge);
}

public sealed class RequirementChallengeActive(RequirementData data) : AbstractRequirementInstance
{
    /// <summary>
    /// Asks the game data, not the built challenges, so it can hold before an instance exists.
    /// </summary>
    public override bool Validate() => GameDataManager.Instance.Challenges?.GetById(data.Value) is { ChallengeEnabled: true } challenge
        && RequirementsFactory.Validate(challenge.VisibilityRequirement, defaultValue: true) && challenge.GetChallengeEntryForDate(AppCore.Time.ClientLocalTime, out _, out _) != null;
}
