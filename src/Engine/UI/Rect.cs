using System.Numerics;
using MAVRO.Engine.UI.Layout;

namespace MAVRO.Engine.UI;

/// <summary>A rectangle that holds to a part of its parent. Its own coordinates start at its pivot, y up.</summary>
public sealed class Rect : Transform
{
    /// <summary>Left out in content: the whole parent, or its middle if there is a size.</summary>
    [Authored] private Anchors? _anchors;
    [Authored] private Vector2 _pivot = new(0.5f);
    [Authored] private Vector2 _place;

    /// <summary>What it has beyond the part it holds to: its whole size if the anchors are a point.</summary>
    [Authored] private Vector2 _size;

    /// <summary>Content only: moves the edges inwards, left, bottom, right and top. Place and size come on top.</summary>
    [Authored] private Vector4 _insets;

    private Vector2 _wholeSize, _knownSize;

    // What layout decides: its contents about its size, the group of its parent about both. It lies over the authored values and leaves them alone.
    private Vector2 _fit = new(-1), _slotPlace, _slotSize;
    private LayoutGroup? _group;

    /// <summary>Its size has changed. Raised during layout.</summary>
    public event Action? Resized;

    public Anchors Anchors
    {
        get => _anchors ??= _size == Vector2.Zero ? Anchors.Fill : Anchors.Center;
        set
        {
            if (Anchors == value) return;
            _anchors = value;
            Touch();
        }
    }

    public Vector2 AnchorMin { get => Anchors.Min; set => Anchors = Anchors with { Min = value }; }
    public Vector2 AnchorMax { get => Anchors.Max; set => Anchors = Anchors with { Max = value }; }

    /// <summary>Where its own coordinates start, in fractions of it. It turns and grows around this point.</summary>
    public Vector2 Pivot
    {
        get => _pivot;
        set
        {
            var place = AnchoredPosition;
            Set(ref _pivot, value);
            AnchoredPosition = place;
        }
    }

    /// <summary>From its anchors to its pivot. In a layout group it moves the rectangle away from where the group puts it.</summary>
    public Vector2 AnchoredPosition { get => _place + InsetPlace; set => Set(ref _place, value - InsetPlace); }

    /// <summary>The same, with the depth.</summary>
    public Vector3 AnchoredPosition3D
    {
        get => new(AnchoredPosition, _position.Z);
        set
        {
            AnchoredPosition = new(value.X, value.Y);
            if (_position.Z == value.Z) return;
            _position.Z = value.Z;
            Touch();
        }
    }

    /// <summary>Its size beyond that between the anchors.</summary>
    public Vector2 SizeDelta
    {
        get => _size - InsetSize;
        set
        {
            _ = Anchors; // a size of its own must not change them later
            Set(ref _size, value + InsetSize);
        }
    }

    /// <summary>From the lower left anchor to the lower left corner.</summary>
    public Vector2 OffsetMin
    {
        get => AnchoredPosition - SizeDelta * Pivot;
        set => SetOffsets(value, OffsetMax);
    }

    /// <summary>From the upper right anchor to the upper right corner.</summary>
    public Vector2 OffsetMax
    {
        get => AnchoredPosition + SizeDelta * (Vector2.One - Pivot);
        set => SetOffsets(OffsetMin, value);
    }

    public Vector2 Size { get { Freshen(); return _wholeSize; } }
    public float Width { get => Size.X; set => SizeDelta += new Vector2(value - Size.X, 0); }
    public float Height { get => Size.Y; set => SizeDelta += new Vector2(0, value - Size.Y); }

    private Vector2 InsetSize => new(_insets.X + _insets.Z, _insets.Y + _insets.W);
    private Vector2 InsetPlace => new Vector2(_insets.X, _insets.Y) - InsetSize * _pivot;

    /// <summary>Its corners in its own coordinates.</summary>
    public Area Area => Area.OfSize(-Pivot * Size, Size);

    public override Vector3 LocalPosition
    {
        get { Freshen(); return _position; }
        set
        {
            var by = value - LocalPosition;
            if (by == Vector3.Zero) return;
            _place += new Vector2(by.X, by.Y);
            _position.Z = value.Z;
            Touch();
        }
    }

    /// <summary>Makes an object with a rectangle: in the middle of its parent if it has a size, else all over it.</summary>
    public static Rect Make(string name, SceneObject? parent = null, Vector2 size = default) => (Rect)new SceneObject(name, parent, new Rect { _size = size }).Transform;

    public void SetOffsets(Vector2 min, Vector2 max)
    {
        SizeDelta = max - min;
        AnchoredPosition = min + SizeDelta * Pivot;
    }

    /// <summary>Lower left, upper left, upper right, lower right.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        var area = Area;
        corners[0] = ToWorld(new(area.Min, 0));
        corners[1] = ToWorld(new(area.Min.X, area.Max.Y, 0));
        corners[2] = ToWorld(new(area.Max, 0));
        corners[3] = ToWorld(new(area.Max.X, area.Min.Y, 0));
    }

    protected internal override void OnFieldsChanged() => Touch();

    /// <summary>The size that its author gave it, or 0 where it follows from the parent or the contents.</summary>
    internal float GetOwnSize(int axis) => _fit[axis] < 0 && Anchors.Min[axis] == Anchors.Max[axis] ? SizeDelta[axis] : 0;

    internal bool IsFitted(int axis) => _fit[axis] >= 0;

    /// <summary>Takes the size of its contents; below zero: no more.</summary>
    internal void Fit(int axis, float size)
    {
        if (_fit[axis] == size) return;
        _fit[axis] = size;
        Touch();
    }

    /// <summary>Takes the place that a group gives it, counted from the lower left corner of the parent.</summary>
    internal void Lay(LayoutGroup group, int axis, float place, float size)
    {
        if (_group == group && _slotPlace[axis] == place && _slotSize[axis] == size) return;
        (_group, _slotPlace[axis], _slotSize[axis]) = (group, place, size);
        Touch();
    }

    internal void NoticeSize()
    {
        if (_knownSize == Size) return;
        _knownSize = Size;
        Resized.Raise();
    }

    private protected override void Arrange()
    {
        var space = SceneObject.Parent?.Transform is Rect parent ? parent.Area : default;
        var place = space.Min + AnchoredPosition;
        if (_group is { IsDead: false, Enabled: true } && _group.SceneObject == SceneObject.Parent)
        {
            _wholeSize = _slotSize;
            place += _slotPlace + _slotSize * _pivot;
        }
        else
        {
            var (min, max) = (Anchors.Min, Anchors.Max);
            _wholeSize = space.Size * (max - min) + SizeDelta;
            if (_fit.X >= 0) _wholeSize.X = _fit.X;
            if (_fit.Y >= 0) _wholeSize.Y = _fit.Y;
            place += space.Size * (min + (max - min) * _pivot);
        }
        _position = new(place, _position.Z);
    }

    private void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        Touch();
    }
}
