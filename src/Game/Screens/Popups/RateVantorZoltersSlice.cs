/*
 * Turns the player's answer about a rating into the profile's RateApp model. Showing it sends the
 * tutorial step through FTUEPopupBase, and both buttons record their answer before they queue the
 * way back.
 */
using MAVRO.Analytics.Events;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Notices.Popups;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.Popups;

/// <summary>Asks for a rating: now, after some more runs, or never again.</summary>
public sealed class RateVantorZoltersSlice : Slice
{
    [Authored] private SendFTUEStepEvent? _ftueStepEvent;
    /// <summary>
    /// Counts only with the later button; rating ignores it.
    /// </summary>
    private bool _dontShowAgain;

    private static RateAppModel Model => AppManagers.Profiles.Current.RateApp;

    public override void Show()
    {
        base.Show();
        FTUEPopupBase.SendStep(this, _ftueStepEvent);
    }

    [Authored] public void ToggleDontShowAgain(bool isOn) => _dontShowAgain = isOn;

    [Authored]
    public void RateButtonClicked()
    {
        AppCore.Instance.NativeStoreManager.OpenForReview();
        Model.SetHasRated();
        GoBack();
    }

    [Authored]
    public void LaterButtonClicked()
    {
        // The toggle wins over the delay. Without it the next question is tied to a run number:
        // after 12 runs that is 12 plus RunsDelayWhenPostponing.
        if (_dontShowAgain) Model.SetNeverAskAgain();
        else Model.SetAskAfterRunNumber(AppManagers.Profiles.Current.Stats.TotalRuns + RateAppModel.RunsDelayWhenPostponing);
        GoBack();
    }

    private static void GoBack() => UIManager.Instance?.NavigationManager.QueueGoBackNavigation();
}
