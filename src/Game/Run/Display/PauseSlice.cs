/*
 * Shows the pause and turns the player's choice into one event. PrepareShow finds the mission
 * panel below this object and fills it, and UpdateContext refreshes it until a choice is made.
 * Resuming sends State_PlayerUnpausedRun at once, while quitting first queues a dialog and sends
 * State_PlayerQuitRun only from its answer. Both ways share _resumedOrQuit, so a second click does
 * nothing.
 */
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Engine.Input;
using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;
using MAVRO.Events;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;

namespace MAVRO.Run.Display;

/// <summary>What the pause shows besides its buttons: the missions. It may be busy handing out what was earned.</summary>
public interface IPausePanel
{
    bool HasShownAll { get; }
    void UpdatePanel();
    void Hurry();
    void PrepareHide();
}

/// <summary>The run stands still, and goes on or ends from here.</summary>
public sealed class PauseSlice : Slice
{
    private const string LeavingContentKey = "ui.shortTexts.runProgressLost", PadLostKey = "ui.run.padLost";

    [Authored] private CanvasGroup? _panel;
    [Authored] private float _fadeDuration = 0.15f;

    /// <summary>For whom the game stopped by itself.</summary>
    [Authored] private RichTextLocalized? _why;
    private IPausePanel? _missionStatusOverview;
    /// <summary>
    /// Set by the first click on resume or quit. It blocks both buttons and the panel's refresh,
    /// and staying in the dialog clears it.
    /// </summary>
    private bool _resumedOrQuit;

    public override void PrepareShow()
    {
        base.PrepareShow();
        ListenForBack(OnBack);
        _why.OrNull()?.SetText(static () => Stage.Current.Part<InputEvents>().HasLostPad ? AppManagers.Localization.GetString(PadLostKey) : "");
        _missionStatusOverview = SceneObject.GetBelow<IPausePanel>();
        _missionStatusOverview?.UpdatePanel();
    }

    public override void UpdateContext()
    {
        base.UpdateContext();
        if (!_resumedOrQuit) _missionStatusOverview?.UpdatePanel();
    }

    public override void PrepareHide()
    {
        base.PrepareHide();
        _missionStatusOverview?.PrepareHide();
    }

    [Authored]
    public void HandleOnResumeButtonClicked()
    {
        if (_resumedOrQuit) return;
        _resumedOrQuit = true;
        // Unscaled, so the fade doesn't depend on the time scale of a game that stands still.
        _panel.OrNull()?.FadeTo(0, _fadeDuration).Unscaled();
        EventProvider.State_PlayerUnpausedRun.DispatchEvent();
    }

    [Authored]
    public void HandleOnQuitButtonClicked()
    {
        if (_resumedOrQuit) return;
        _resumedOrQuit = true;
        UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiDialogWindowPopupView, UIDialogWindowStateInfo.AsChoice(
            LocalizationHelper.GetUILeavingTitle(), AppManagers.Localization.GetString(LeavingContentKey),
            UIDialogWindowHelper.DefaultStayText, UIDialogWindowHelper.DefaultLeaveText,
            showCornerButton: false, UIDialogWindowResult.Positive, OnAnswered));
    }

    private void OnAnswered(UIDialogWindowResult answer)
    {
        // Positive is the button that stays, so the pause takes clicks again. Every other result
        // ends the run.
        if (answer == UIDialogWindowResult.Positive) _resumedOrQuit = false;
        else EventProvider.State_PlayerQuitRun.DispatchEvent();
    }

    private void OnBack()
    {
        // Hurry comes before the check: if it makes HasShownAll true, the same press also resumes.
        // Without a panel the pattern matches too, and back resumes directly.
        _missionStatusOverview?.Hurry();
        if (_missionStatusOverview is not { HasShownAll: false }) HandleOnResumeButtonClicked();
    }
}
