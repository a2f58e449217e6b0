/*
 * Answers whether a popup has a reason to come, with one small check for each kind of reason; each
 * check reads the current state anew when asked, and none of them looks at the placement.
 */
using MAVRO.Accounts.Privacy;
using MAVRO.App;
using MAVRO.Challenges.Data;
using MAVRO.Screens.Offers;

namespace MAVRO.Notices.Popups;

public sealed class CustomPopupRequirementPromotions : ICustomPopupRequirement
{
    public bool Validate(PopupPlacement placement) => PromotionsHelper.CanShowPromotionPopups();
}

public sealed class CustomPopupRequirementCalendar : ICustomPopupRequirement
{
    public bool Validate(PopupPlacement placement) => AppManagers.Calendars.GetActiveCalendar() != null;
}

public sealed class CustomPopupRequirementChallenges : ICustomPopupRequirement
{
    /// <summary>
    /// One active challenge that isn't a default one is enough. With no active challenges
    /// TrueForAll gives true, so the answer is no.
    /// </summary>
    public bool Validate(PopupPlacement placement) => !AppManagers.Challenges.GetActiveMainChallenges().TrueForAll(ShouldSkipPopupForChallenge);

    /// <summary>One that is always there is no news.</summary>
    private static bool ShouldSkipPopupForChallenge(ChallengeInstanceData challenge) => challenge.Default;
}

/// <summary>The player had asked for it, and it is done.</summary>
public sealed class CustomPopupRequirementDataDeletionRequest : ICustomPopupRequirement
{
    /// <summary>
    /// Both must hold: the profile has the status of a deletion request, and a deletion job is
    /// still pending.
    /// </summary>
    public bool Validate(PopupPlacement placement) =>
        AppManagers.Profiles.Current.DataConsent.HasJobStatus(DataProtectionJobStatus.AskForDeletion)
        && AppManagers.DataProtection.HasAnyDeletionJobPending;
}

public sealed class CustomPopupRequirementTopRun : ICustomPopupRequirement
{
    /// <summary>
    /// An unclaimed reward alone doesn't bring the popup; there must also be an active top run.
    /// </summary>
    public bool Validate(PopupPlacement placement) => AppManagers.Profiles.Current.TopRun.HasUnclaimedReward && AppManagers.TopRun.ActiveTopRun != null;
}

/// <summary>A link into the game asks for it.</summary>
public sealed class CustomPopupRequirementExternalPopupRequest(string externalPopupId) : ICustomPopupRequirement
{
    /// <summary>
    /// The id is set at construction, so each instance answers for one external popup.
    /// </summary>
    public bool Validate(PopupPlacement placement) => AppManagers.Popups.HasExternalPopupRequest(externalPopupId);
}
