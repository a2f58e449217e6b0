/*
 * Runs one dialog with two faces, one that saves the render camera under a typed name and one that
 * loads or deletes a saved preset. Both openers go through Open, which shows one section and hides
 * the other along with old messages. The presets live in AnimationPreviewerSettings; the scroll
 * view only shows them and reports clicks through two callbacks, which are set while the load face
 * is open and cleared on closing.
 */
using MAVRO.Base.Configuration;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI.Controls;
using MAVRO.UI.Controls;

namespace MAVRO.DevTools.Studio;

/// <summary>Keeps where the camera stands under a name, and brings it back there.</summary>
public sealed class AnimPreviewerCameraDialog : Component
{
    private const string WarningMessage = "Invalid name!! Choose a different name to save your camera settings : )";
    private const string SuccessMessage = "Camera settings added! You can access to all camera presets upon 'camera/load' selection";

    [Authored] private Camera _renderCamera;
    [Authored] private MAVROButton _closeButton, _saveButton, _loadButton;
    [Authored] private SceneObject _saveSection, _loadSection;
    [Authored] private TextField _nameField;
    [Authored] private Label _warningText, _successText;
    [Authored] private AnimPreviewerCameraPresetsScrollView _presets;

    /// <summary>
    /// Null while nothing is selected. It outlives closing, so the load button can be enabled as
    /// soon as the dialog opens again.
    /// </summary>
    private string? _cameraPresetSelected;

    private static AnimationPreviewerSettings Wishes => Settings.Fetch<AnimationPreviewerSettings>();

    public void OpenSaveCameraDialog()
    {
        Open(isForSaving: true);
        _nameField.Text = "";
        _nameField.SceneObject.Active = _saveButton.SceneObject.Active = true;
        _saveButton.IsDisabled = true;
    }

    public void OpenLoadDialog()
    {
        Open(isForSaving: false);
        _presets.Init(Wishes.Presets);
        (_presets.OnSelectionChanged, _presets.OnSelectionDeleted) = (UpdateLoadButton, OnDeleteSelection);
        UpdateLoadButton(_cameraPresetSelected);
        // Removed before it is added, so that opening twice without closing still leaves one
        // handler.
        _loadButton.OnClick.Remove(HandleLoadCamera);
        _loadButton.OnClick.Add(HandleLoadCamera);
    }

    protected override void OnStarted()
    {
        _saveButton.OnClick.Add(HandleSaveCamera);
        _closeButton.OnClick.Add(HandleCloseCamera);
        _nameField.ValueChanged += HandleInputTextChanged;
    }

    private void Open(bool isForSaving)
    {
        SceneObject.Active = true;
        (_warningText.SceneObject.Active, _successText.SceneObject.Active) = (false, false);
        (_saveSection.Active, _loadSection.Active) = (isForSaving, !isForSaving);
    }

    private void HandleInputTextChanged(string name)
    {
        if (name.Length > 0) _warningText.SceneObject.Active = false;
        // An empty name cannot be saved, so the button follows the text with each change.
        _saveButton.IsDisabled = name.Length == 0;
    }

    private void HandleSaveCamera()
    {
        // Refused when the name is empty or taken. The save section then stays open for another
        // try; after a success it goes and only the message is left.
        var isSaved = Wishes.AddCameraPreset(_nameField.Text, _renderCamera);
        if (isSaved) _saveSection.Active = false;
        (_successText.SceneObject.Active, _warningText.SceneObject.Active) = (isSaved, !isSaved);
        (isSaved ? _successText : _warningText).Text = isSaved ? SuccessMessage : WarningMessage;
    }

    private void HandleLoadCamera()
    {
        // Without a matching preset the camera is left alone and the dialog stays open.
        if (Wishes.GetCameraPreset(_cameraPresetSelected) is not { } preset) return;
        preset.ApplySettings(_renderCamera);
        HandleCloseCamera();
    }

    private void HandleCloseCamera()
    {
        SceneObject.Active = false;
        (_presets.OnSelectionChanged, _presets.OnSelectionDeleted) = (null, null);
        _loadButton.OnClick.Remove(HandleLoadCamera);
    }

    private void UpdateLoadButton(string? name)
    {
        _cameraPresetSelected = name;
        _loadButton.IsDisabled = name == null;
    }

    private void OnDeleteSelection(string name)
    {
        Wishes.RemovePreset(name);
        // Deleting another preset keeps the selection; deleting the selected one clears it and
        // disables loading. The list is rebuilt afterwards from what is left.
        UpdateLoadButton(name == _cameraPresetSelected ? null : _cameraPresetSelected);
        _presets.Init(Wishes.Presets);
    }
}
