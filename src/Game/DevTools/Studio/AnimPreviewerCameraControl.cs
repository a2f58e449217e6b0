using MAVRO.UI.Controls;

namespace MAVRO.DevTools.Studio;

/// <summary>The menu for where the camera stands.</summary>
public sealed class AnimPreviewerCameraControl : Component
{
    [Authored] private SceneObject _popup;
    [Authored] private AnimPreviewerCameraDialog _dialog;
    [Authored] private MAVROButton _showMenuButton, _selectButton, _saveButton, _loadButton;

    /// <summary>Buttons and dialog belong to the same screen and go with it: nothing is taken back, or they would be dead when it shows again.</summary>
    protected override void OnStarted()
    {
        _popup.Active = false;
        _showMenuButton.OnClick.Add(ToggleMenu);
        foreach (var button in (MAVROButton[])[_selectButton, _saveButton, _loadButton]) button.SceneObject.Active = false;
        _saveButton.OnClick.Add(_dialog.OpenSaveCameraDialog);
        _loadButton.OnClick.Add(_dialog.OpenLoadDialog);
    }

    private void ToggleMenu()
    {
        foreach (var button in (MAVROButton[])[_selectButton, _saveButton, _loadButton]) button.SceneObject.Active = !button.SceneObject.Active;
    }
}
