using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Foundation.Bus;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;

namespace MAVRO.Run.Display;

/// <summary>What the pause shows besides its buttons: the missions. It may be busy handing out what was earned.</summary>
public interface IPausePanel
{
    event Action? OnFeedbackStarted, OnFeedbackDone;
    void UpdatePanel();
    void PrepareHide();
}

/// <summary>The run stands still.</summary>
public sealed class PauseSlice : Slice
{
    private const string LeavingContentKey = "ui.shortTexts.runProgressLost";

    private IPausePanel? _missionStatusOverview;
    private bool _resumedOrQuit, _backResumes;

    public override void PrepareShow()
    {
        base.PrepareShow();
        BindBack(true);
        if ((_missionStatusOverview = SceneObject.GetBelow<IPausePanel>()) is not { } missions) return;
        missions.OnFeedbackStarted += OnFeedbackStarted;
        missions.OnFeedbackDone += OnFeedbackDone;
        missions.UpdatePanel();
    }

    public override void UpdateContext()
    {
        base.UpdateContext();
        if (!_resumedOrQuit) _missionStatusOverview?.UpdatePanel();
    }

    public override void PrepareHide()
    {
        base.PrepareHide();
        BindBack(false);
        if (_missionStatusOverview is not { } missions) return;
        missions.OnFeedbackStarted -= OnFeedbackStarted;
        missions.OnFeedbackDone -= OnFeedbackDone;
        missions.PrepareHide();
    }

    [Authored]
    public void HandleOnResumeButtonClicked()
    {
        if (_resumedOrQuit) return;
        _resumedOrQuit = true;
        EventProvider.State_PlayerUnpausedRun.DispatchEvent();
    }

    [Authored]
    public void HandleOnQuitButtonClicked()
    {
        if (_resumedOrQuit) return;
        _resumedOrQuit = true;
        UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiDialogWindowPopupView, UIDialogWindowStateInfo.AsChoice(
            LocalizationHelper.GetUILeavingTitle(), AppManagers.Localization.GetString(LeavingContentKey), UIDialogWindowHelper.DefaultStayText, UIDialogWindowHelper.DefaultLeaveText,
            showCornerButton: false, UIDialogWindowResult.Positive, OnAnswered));
    }

    private void OnAnswered(UIDialogWindowResult answer)
    {
        if (answer == UIDialogWindowResult.Positive) _resumedOrQuit = false;
        else EventProvider.State_PlayerQuitRun.DispatchEvent();
    }

    private void OnFeedbackStarted() => BindBack(false);
    private void OnFeedbackDone() => BindBack(true);

    private void BindBack(bool resumes)
    {
        if (_backResumes == resumes) return;
        _backResumes = resumes;
        if (resumes) EventProvider.Game_StateEscapeInput.AddListener(HandleOnResumeButtonClicked);
        else EventProvider.Game_StateEscapeInput.RemoveListener(HandleOnResumeButtonClicked);
    }
}
