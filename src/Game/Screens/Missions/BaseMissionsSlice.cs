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

    /// <summary>Lies over everything until all has been shown.</summary>
    [Authored] private MAVROButton _hurryButton;
    private bool _hasShownAll;

    public override void PrepareShow()
    {
        base.PrepareShow();
        _continueTextRoot.Active = false;
        ListenForBack(GoOn);
        ListenWhileShown(_hurryButton.OnClick, GoOn);
        ListenWhileShown(_missionsOverviewWidget.OnFeedbackStarted, HandleFeedbackStarted);
        ListenWhileShown(_missionsOverviewWidget.OnFeedbackDone, HandleFeedbackDone);
        _missionsOverviewWidget.UpdatePanel();
    }

    public override void PrepareHide()
    {
        base.PrepareHide();
        StopListening();
        _missionsOverviewWidget.PrepareHide();
    }

    private static void HandleClose() => UIManager.Instance?.NavigationManager.GoBack();

    /// <summary>The first press completes the missions, the next one leaves.</summary>
    private void GoOn()
    {
        if (!_hasShownAll) _missionsOverviewWidget.Hurry();
        if (_hasShownAll) HandleClose();
    }

    private void HandleFeedbackStarted() => StopListening();

    private void HandleFeedbackDone()
    {
        StopListening();
        _closeButton.OnClick.Add(HandleClose);
        _hasShownAll = _continueTextRoot.Active = true;
        _hurryButton.SceneObject.Active = false;
    }

    private void StopListening()
    {
        _closeButton.RemoveAllListeners();
        _hasShownAll = false;
    }
}
