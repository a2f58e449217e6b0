/*
 * Places and sizes the bright rectangle, keeps the label at a fixed offset above it, and sorts
 * each click into inside or outside.
 */
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Pointers;

namespace MAVRO.UI.Widgets;

/// <summary>Dims everything but a hole, with a word above it.</summary>
public sealed class UIMask : Component, IPointerClick
{
    /// <summary>What stays bright.</summary>
    [Authored] private Rect _mask;
    [Authored] private Camera? _camera;
    [Authored] private Label? _label;
    [Authored] private float _labelOffset = 300;

    [Authored] public event Action? OnClickedInsideMask, OnClickedOutsideMask;

    public void SetActive(bool active) => SceneObject.Active = active;

    public void SetSize(Vector2 size) => _mask.SizeDelta = size;

    public void SetPosition(Vector3 position)
    {
        _mask.Position = position;
        if (!_label.IsAlive()) return;
        _label.Transform.Position = position;
        // The offset is added after the world position is set, which would otherwise overwrite it.
        // It is in local units, so it scales with the parent.
        _label.Transform.LocalPosition += new Vector3(0, _labelOffset, 0);
    }

    public void OnPointerClick(PointerData pointer)
    {
        // The test uses the rectangle as it is now, so a click after SetPosition or SetSize is
        // judged by the new hole.
        if (CanvasList.Covers(_mask, pointer.Position, _camera)) OnClickedInsideMask.Raise();
        else OnClickedOutsideMask.Raise();
    }
}
