using MAVRO.UI.Controls;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Missions;

/// <summary>The missions by themselves: after a run that finished a set, or from home. It closes once everything has been shown.</summary>
public sealed class BaseMissionsSlice : InfoSlice
{
    [Authored] private MissionStatusOverview _missionsOverviewWidget;
    [Authored] private MAVROButton _closeButton;
    [Authored] private SceneObject _continueTextRoot;

    public override void PrepareShow()
    {
        base.PrepareShow();
        _continueTextRoot.Active = false;
        ListenForBack(GoOn);
        ListenWhileShown(_closeButton.OnClick, HandleClose);
        ListenWhileShown(_missionsOverviewWidget.OnFeedbackStarted, HandleFeedbackStarted);
        ListenWhileShown(_missionsOverviewWidget.OnFeedbackDone, HandleFeedbackDone);
        _missionsOverviewWidget.UpdatePanel();
    }

    public override void PrepareHide()
    {
        base.PrepareHide();
        _missionsOverviewWidget.PrepareHide();
    }

    /// <summary>Wherever the player presses while something is shown.</summary>
    [Authored]
    public void GoOn()
    {
        _missionsOverviewWidget.Hurry();
        HandleClose();
    }

    private void HandleClose()
    {
        if (_missionsOverviewWidget.HasShownAll) UIManager.Instance?.NavigationManager.GoBack();
    }

    private void HandleFeedbackStarted() => _continueTextRoot.Active = false;
    private void HandleFeedbackDone() => _continueTextRoot.Active = true;
}
