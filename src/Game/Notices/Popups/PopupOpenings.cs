/*
 * Opens the popups that depend on the state of the game, each looking up its subject when it
 * opens. PopupManager calls Open after it has counted the popup as seen, so an opening that finds
 * nothing just returns. Some queue the view of their entry with Show, others go through a shortcut
 * or a helper and ignore the view.
 */
using MAVRO.App;
using MAVRO.Base.Work;
using MAVRO.Content.Visuals;
using MAVRO.LiveEvents.Calendars;
using MAVRO.Screens.Challenges;
using MAVRO.Screens.Offers;
using MAVRO.Screens.Popups;
using MAVRO.Screens.RoofRace;
using MAVRO.UI.Navigation;

namespace MAVRO.Notices.Popups;

/// <summary>
/// Shared with the opening for calendars that a link asked for.
/// </summary>
public abstract class BasePopupOpeningCalendar : PopupOpening
{
    /// <summary>
    /// Null is allowed and opens nothing.
    /// </summary>
    protected static void ShowCalendar(CalendarInstanceData? calendar)
    {
        if (calendar != null) GameShortcut.Open(ShortcutLocation.Calendar, calendar.CalendarID);
    }
}

public sealed class PopupOpeningCalendarStarted : BasePopupOpeningCalendar
{
    public override void Open(PopupEntry entry) => ShowCalendar(AppManagers.Calendars.GetActiveCalendar());
}

public sealed class PopupOpeningChallengeStarted : PopupOpening
{
    public override void Open(PopupEntry entry)
    {
        // Asked again here, as the view needs the id of one challenge; without one nothing is
        // queued.
        if (AppManagers.Challenges.GetNextChallengeToShow() is { } challenge) Show(entry, new ChallengePopupStateInfo { ChallengeId = challenge.ChallengeID });
    }
}

/// <summary>Tells the popup which city the season is in, and when it ends.</summary>
public sealed class PopupOpeningSeasonStart : PopupOpening
{
    public override void Open(PopupEntry entry)
    {
        if (AppManagers.Cities.FeaturedCity is { Length: > 0 } city && AppManagers.SeasonHunt.SeasonEnd is { } end)
            Show(entry, new WelcomeCityPopupStateInfo { cityId = city, tokenVisualsId = SeasonLook.Token, endSeasonTime = end });
    }
}

public sealed class PopupOpeningPromotions : PopupOpening
{
    public override void Open(PopupEntry entry) => PromotionsHelper.TryShowPromotionPopup();
}

public sealed class PopupOpeningDataDeletionRequest : PopupOpening
{
    public override void Open(PopupEntry entry)
    {
        // Uses the placement that ShowSpecific stored in the entry.
        if (!AppManagers.Popups.Validate(entry.Placement, entry.Type)) return; // the player may have taken it back since
        AppManagers.DataProtection.RequestFinishDeletionAction();
    }
}

/// <summary>Collects the prize of a race that is over.</summary>
public sealed class PopupOpeningTopRun : PopupOpening
{
    /// <summary>
    /// Nothing here waits for the collecting to end.
    /// </summary>
    public override void Open(PopupEntry entry) => TopRunRewardButton.Collect(closeCurrent: false).LetGo();
}
