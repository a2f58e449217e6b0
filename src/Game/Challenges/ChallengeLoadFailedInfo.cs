/*
 * Reports a blocked trip in a message dialog with a single OK button. The dialog is queued with
 * the navigation manager, so this class neither waits for it nor handles its result.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Content.Localization;
using MAVRO.Track.Themes;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Challenges;

/// <summary>Says that the way to a challenge was blocked.</summary>
public sealed class ChallengeLoadFailedInfo : ISceneLoadFailed
{
    private const string TravelErrorHeadlineKey = "ui.errors.header_01", TravelErrorMessageKey = "ui.errors.description_02";

    public void ShowFailureFeedback()
    {
        // This is the city that the theme system features, or else the built-in one, not the city
        // that couldn't be reached.
        var (texts, home) = (AppManagers.Localization, LocalizationHelper.GetCityName(ThemeSystem.Instance.GetFeaturedOrBuiltInCityID()));
        var message = UIDialogWindowStateInfo.AsMessage(
            texts.GetString(TravelErrorHeadlineKey), texts.FormatString(TravelErrorMessageKey, home),
            UIDialogWindowHelper.DefaultOKText, showCornerButton: false, UIDialogWindowResult.Positive, null);
        UIManager.Instance!.NavigationManager.QueueNavigation(ViewConfigIds.UiDialogWindowPopupView, message);
    }
}
