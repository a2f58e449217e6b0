using MAVRO.Screens.Challenges;
using MAVRO.Screens.CityTour;
using MAVRO.Screens.Mailbox;
using MAVRO.UI.Navigation;

namespace MAVRO.Screens;

/// <summary>Places that need to know more than their name: mails, letters and signs lead there with an id.</summary>
public static class ScreenShortcuts
{
    public static void Register()
    {
        GameShortcut.Add(ShortcutLocation.ChallengePopup, ViewConfigIds.UiGenericChallengePopupView, id => ChallengeStateInfo.FromId(id, accessEnabled: true));
        GameShortcut.Add(ShortcutLocation.ChallengePopup_NoAccess, ViewConfigIds.UiGenericChallengePopupView, id => ChallengeStateInfo.FromId(id, accessEnabled: false));
        GameShortcut.Add(ShortcutLocation.CityTour, ViewConfigIds.UiCityTourView, id => string.IsNullOrEmpty(id) ? null : [CityTourSlice.BuildStateInfoToChallenge(id)]);
        GameShortcut.Add(ShortcutLocation.MailBox, ViewConfigIds.UiMailboxView, id => string.IsNullOrEmpty(id) ? null : [new MailboxNavigationStateInfo(id)]);
    }
}
