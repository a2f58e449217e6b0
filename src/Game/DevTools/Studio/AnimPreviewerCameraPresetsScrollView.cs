/*
 * Fills a scroll view with one row per camera preset, each copied from a template. Init throws the
 * old rows away and builds new ones, and a click in a row goes through the item's handlers to
 * OnSelectionChanged or OnSelectionDeleted.
 */
using MAVRO.Engine.Text;
using MAVRO.Engine.UI.Controls;
using MAVRO.UI.Controls;

namespace MAVRO.DevTools.Studio;

/// <summary>The places that the camera knows.</summary>
public sealed class AnimPreviewerCameraPresetsScrollView : Component
{
    private readonly List<AnimPreviewerPresetItem> _items = [];

    [Authored] private ScrollView _scrollView;
    [Authored] private AnimPreviewerPresetItem _itemTemplate;

    /// <summary>Hears the name of the preset.</summary>
    public Action<string>? OnSelectionChanged { get; set; }
    public Action<string>? OnSelectionDeleted { get; set; }

    public void Init(List<AnimationPreviewerCameraPreset>? presets)
    {
        // Null leaves the rows as they are, while an empty list removes them.
        if (presets == null) return;
        CleanUp();
        foreach (var preset in presets)
        {
            var item = _itemTemplate.Copy(_scrollView.Content!.SceneObject);
            _items.Add(item);
            // The callbacks are read at the click, not here: the owner may set them after Init,
            // and a click does nothing once they are null.
            item.Init(preset, name => OnSelectionChanged?.Invoke(name), name => OnSelectionDeleted?.Invoke(name));
        }
    }

    public void CleanUp()
    {
        foreach (var item in _items) item.SceneObject.Destroy();
        _items.Clear();
    }
}

/// <summary>A place in the list, with buttons to go there and to delete it.</summary>
public sealed class AnimPreviewerPresetItem : Component
{
    [Authored] private MAVROButton _selectButton, _deleteButton;
    [Authored] private Label _nameText;

    /// <summary>
    /// To be called once per copy, since the handlers are added and not taken away.
    /// </summary>
    public void Init(AnimationPreviewerCameraPreset preset, Action<string> selected, Action<string> deleted)
    {
        var name = preset.Name ?? "";
        (SceneObject.Name, SceneObject.Active, _nameText.Text) = (name, true, name);
        _selectButton.OnClick.Add(() => selected(name));
        _deleteButton.OnClick.Add(() => deleted(name));
    }
}
