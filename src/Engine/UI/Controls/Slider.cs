using System.Numerics;
using MAVRO.Engine.UI.Pointers;

namespace MAVRO.Engine.UI.Controls;

/// <summary>A value between two ends, set by dragging a handle from left to right.</summary>
[Flat]
public sealed class Slider : Component, IPointerDown, IDragHandler
{
    [Authored] private float _min, _max = 1, _value;

    [Authored] public event Action<float>? ValueChanged;

    /// <summary>Moves with the value across the rectangle it stands in.</summary>
    [Authored] public Rect? Handle { get; set; }

    /// <summary>A filled image that shows the part reached.</summary>
    [Authored] public Image? Fill { get; set; }
    [Authored] public bool WholeNumbers { get; set; }
    [Authored] public bool IsDisabled { get; set; }

    /// <summary>A change of an end pushes the value along.</summary>
    public float Min { get => _min; set { _min = value; Value = _value; } }
    public float Max { get => _max; set { _max = value; Value = _value; } }

    public float Value
    {
        get => _value;
        set
        {
            value = Math.Max(Math.Min(WholeNumbers ? MathF.Round(value) : value, _max), _min);
            var hasChanged = value != _value;
            _value = value;
            Show();
            if (hasChanged) ValueChanged.Raise(value);
        }
    }

    public float NormalizedValue
    {
        get => _max > _min ? (_value - _min) / (_max - _min) : 0;
        set => Value = float.Lerp(_min, _max, value);
    }

    public void OnPointerDown(PointerData pointer) => Follow(pointer);
    public void OnDragBegin(PointerData pointer) => Follow(pointer);
    public void OnDrag(PointerData pointer) => Follow(pointer);
    public void OnDragEnd(PointerData pointer) => Follow(pointer);

    protected internal override void OnEnabled() => Show();
    protected internal override void OnFieldsChanged() => Show();

    private void Follow(PointerData pointer)
    {
        if (!pointer.IsPrimary || IsDisabled) return;
        var track = Handle.OrNull()?.SceneObject.Parent?.Transform as Rect ?? (Rect)Transform;
        if (CanvasList.FindPoint(track, pointer.Position, pointer.PressCamera) is not { } point) return;
        NormalizedValue = Math.Clamp((point.X - track.Area.Min.X) / Math.Max(track.Width, 0.001f), 0, 1);
    }

    private void Show()
    {
        var part = NormalizedValue;
        if (Fill.IsAlive()) Fill.FillAmount = part;
        if (Handle.IsAlive()) (Handle.AnchorMin, Handle.AnchorMax) = (new Vector2(part, Handle.AnchorMin.Y), new Vector2(part, Handle.AnchorMax.Y));
    }
}
