/*
 * Ties shortcut locations to views, each with a function that turns the id of the shortcut into
 * the state the view opens with. Register has to run before these shortcuts are used.
 */
using MAVRO.Screens.Calendar;
using MAVRO.Screens.Challenges;
using MAVRO.Screens.CityTour;
using MAVRO.Screens.Mailbox;
using MAVRO.UI.Navigation;

namespace MAVRO.Screens;

/// <summary>Places that need to know more than their name: mails, popups and signs lead there with an id.</summary>
public static class ScreenShortcuts
{
    public static void Register()
    {
        // The functions are handed over, not called: the id is known only when a shortcut is
        // followed. The two challenge entries open the same view and differ only in the access
        // flag.
        GameShortcut.Add(ShortcutLocation.ChallengePopup, ViewConfigIds.UiGenericChallengePopupView, GetChallengePopupInfoWithAccess);
        GameShortcut.Add(ShortcutLocation.ChallengePopup_NoAccess, ViewConfigIds.UiGenericChallengePopupView, GetChallengePopupInfoNoAccess);
        GameShortcut.Add(ShortcutLocation.CityTour, ViewConfigIds.UiCityTourView, GetCityTourData);
        GameShortcut.Add(ShortcutLocation.MailBox, ViewConfigIds.UiMailboxView, GetMailData);
        GameShortcut.Add(ShortcutLocation.Calendar, ViewConfigIds.UiCalendarPopupView, GetCalendarInfo);
    }

    /// <summary>
    /// The id goes on unchecked by this class, even null, and FromId decides what comes of it.
    /// </summary>
    private static StateInfo[]? GetChallengePopupInfoWithAccess(string? challengeId) => ChallengeStateInfo.FromId(challengeId, accessEnabled: true);
    private static StateInfo[]? GetChallengePopupInfoNoAccess(string? challengeId) => ChallengeStateInfo.FromId(challengeId, accessEnabled: false);
    /// <summary>
    /// A null or empty id gives no state at all, rather than one with an empty id; mails and the
    /// calendar do the same.
    /// </summary>
    private static StateInfo[]? GetCityTourData(string? autoChallenge) => string.IsNullOrEmpty(autoChallenge) ? null : [CityTourSlice.BuildStateInfoToChallenge(autoChallenge)];
    private static StateInfo[]? GetMailData(string? mailId) => string.IsNullOrEmpty(mailId) ? null : [new MailboxNavigationStateInfo(mailId)];

    /// <summary>Without an id the one that is on opens.</summary>
    private static StateInfo[]? GetCalendarInfo(string? calendarId) => string.IsNullOrEmpty(calendarId) ? null : [new CalendarStateInfo(calendarId)];
}
