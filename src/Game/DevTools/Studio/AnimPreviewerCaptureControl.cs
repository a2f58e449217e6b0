/*
 * Wires the capture menu to the controller that takes pictures and to the dialog that reports on
 * them. The menu button shows or hides three action buttons; an action opens the waiting message,
 * starts the capture and folds the menu again.
 */
using MAVRO.UI.Controls;

namespace MAVRO.DevTools.Studio;

/// <summary>The menu for pictures.</summary>
public sealed class AnimPreviewerCaptureControl : Component
{
    [Authored] private SceneObject _popup;
    [Authored] private AnimPreviewerCaptureDialog _dialog;
    [Authored] private ScreenCaptureController _controller;
    [Authored] private MAVROButton _showMenuButton, _settingsButton, _takeSnapshotButton, _captureAnimationButton;

    /// <summary>Buttons and dialog belong to the same screen and go with it: nothing is taken back, or they would be dead when it shows again.</summary>
    protected override void OnStarted()
    {
        _popup.Active = false;
        _showMenuButton.OnClick.Add(ToggleMenu);
        foreach (var button in (MAVROButton[])[_settingsButton, _takeSnapshotButton, _captureAnimationButton]) button.SceneObject.Active = false;
        _settingsButton.OnClick.Add(_dialog.OpenSettings);
        _takeSnapshotButton.OnClick.Add(TakeSnapshot);
        _captureAnimationButton.OnClick.Add(CaptureAnimation);
        _controller.OnCaptureReady += _dialog.OpenComplete;
    }

    private void ToggleMenu()
    {
        // Each button flips its own state. They stay in step because OnStarted hides all three.
        foreach (var button in (MAVROButton[])[_settingsButton, _takeSnapshotButton, _captureAnimationButton]) button.SceneObject.Active = !button.SceneObject.Active;
    }

    private void TakeSnapshot()
    {
        // The waiting message comes first because it activates the dialog; OpenComplete does not
        // do that itself and shows nothing in an inactive one.
        _dialog.OpenWaiting();
        _controller.TakeScreenShot();
        ToggleMenu();
        _dialog.OpenComplete();
    }

    private void CaptureAnimation()
    {
        _dialog.OpenWaiting();
        _controller.CaptureAnimation();
        // Completion is not reported here but by OnCaptureReady.
        ToggleMenu();
    }
}
