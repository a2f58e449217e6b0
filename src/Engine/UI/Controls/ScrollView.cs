using System.Numerics;
using MAVRO.Engine.UI.Pointers;

namespace MAVRO.Engine.UI.Controls;

/// <summary>Moves a content that is larger than its viewport, by finger, wheel or code. It glides on when let go, and gives way a little at its ends.</summary>
[Flat, Order(-100)]
public sealed class ScrollView : Component, IDragHandler, IWheelHandler
{
    private const float WheelStep = 160;

    private Area _seenView, _seenContent;
    private Vector2 _dragStart, _contentStart, _velocity, _lastPlace;
    private bool _isDragging;

    /// <summary>The position or one of the sizes has changed, whoever did it. Brings the normalized position.</summary>
    [Authored] public event Action<Vector2>? ValueChanged;

    [Authored] public Rect? Content { get; set; }

    /// <summary>None: the own rectangle.</summary>
    [Authored] public Rect? Viewport { get; set; }
    [Authored] public bool Horizontal { get; set; }
    [Authored] public bool Vertical { get; set; } = true;

    /// <summary>How much of its speed the content loses in a second after it was let go. 1: it stops at once.</summary>
    [Authored] public float Braking { get; set; } = 0.87f;

    /// <summary>Seconds in which it springs back over most of the way when it was pulled past its end. 0: it can't be pulled there.</summary>
    [Authored] public float Elasticity { get; set; } = 0.1f;

    public Rect View => Viewport.OrNull() ?? (Rect)Transform;

    /// <summary>Of the content, in units a second. Exactly zero once it rests.</summary>
    public Vector2 Velocity { get => _velocity; set => _velocity = value; }

    /// <summary>0 0 shows the lower left of the content, 1 1 the upper right.</summary>
    public Vector2 NormalizedPosition
    {
        get => new(GetPosition(0), GetPosition(1));
        set
        {
            SetPosition(0, value.X);
            SetPosition(1, value.Y);
        }
    }

    /// <summary>0 is the left end, 1 the right one.</summary>
    public float HorizontalPosition { get => GetPosition(0); set => SetPosition(0, value); }

    /// <summary>1 is the top, 0 the bottom.</summary>
    public float VerticalPosition { get => GetPosition(1); set => SetPosition(1, value); }

    private bool HasContent => Content.IsAlive();

    /// <summary>Ends gliding.</summary>
    public void Stop() => _velocity = default;

    public void OnDragBegin(PointerData pointer)
    {
        if (!pointer.IsPrimary || !HasContent) return;
        (_isDragging, _velocity) = (true, default);
        (_dragStart, _contentStart) = (ToView(pointer), Place);
        _lastPlace = Place;
    }

    public void OnDrag(PointerData pointer)
    {
        if (!_isDragging || !pointer.IsPrimary || !HasContent) return;
        var place = _contentStart + ToView(pointer) - _dragStart;
        for (var axis = 0; axis < 2; axis++)
        {
            if (!Moves(axis)) place[axis] = Place[axis];
            var excess = GetExcess(axis, place[axis] - Place[axis]);
            if (excess != 0) place[axis] += Elasticity > 0 ? GiveWay(excess, View.Size[axis]) - excess : -excess;
        }
        Place = place;
    }

    public void OnDragEnd(PointerData pointer)
    {
        if (pointer.IsPrimary) _isDragging = false;
    }

    public void OnWheel(Vector2 notches)
    {
        if (!HasContent) return;
        var axis = Vertical ? 1 : 0;
        var by = axis == 1 ? -notches.Y * WheelStep : (notches.X + notches.Y) * WheelStep;
        var place = Place;
        place[axis] += by - GetExcess(axis, by);
        (Place, _velocity) = (place, default);
    }

    protected internal override void OnDisabled() => (_isDragging, _velocity) = (false, default);

    protected internal override void OnLateUpdate()
    {
        if (!HasContent) return;
        var time = Stage.Current.Clock.UnscaledDelta;
        if (_isDragging && time > 0)
        {
            _velocity = Vector2.Lerp(_velocity, (Place - _lastPlace) / time, Math.Min(time * 12, 1));
            _lastPlace = Place;
        }
        else if (time > 0) Glide(time);
        Report();
    }

    private void Glide(float time)
    {
        var place = Place;
        for (var axis = 0; axis < 2; axis++)
        {
            var excess = Moves(axis) ? GetExcess(axis, 0) : 0;
            if (excess != 0)
            {
                _velocity[axis] = 0;
                var rest = Elasticity > 0 ? excess * MathF.Exp(-time / Elasticity) : 0;
                place[axis] += (MathF.Abs(rest) < 0.5f ? 0 : rest) - excess;
            }
            else if (_velocity[axis] != 0)
            {
                _velocity[axis] *= MathF.Pow(1 - Math.Min(Braking, 1), time);
                if (MathF.Abs(_velocity[axis]) < 10) _velocity[axis] = 0;
                place[axis] += _velocity[axis] * time;
            }
        }
        if (place != Place) Place = place;
    }

    private void Report()
    {
        var (view, content) = (View.Area, ContentArea);
        if (view == _seenView && content == _seenContent) return;
        (_seenView, _seenContent) = (view, content);
        ValueChanged.Raise(NormalizedPosition);
    }

    private Vector2 Place
    {
        get => Content!.AnchoredPosition;
        set => Content!.AnchoredPosition = value;
    }

    /// <summary>The content in the coordinates of the viewport, which stands right above it.</summary>
    private Area ContentArea
    {
        get
        {
            var (area, at, scale) = (Content!.Area, Content.LocalPosition, Content.LocalScale);
            var size = new Vector2(scale.X, scale.Y);
            var place = new Vector2(at.X, at.Y);
            return new(place + area.Min * size, place + area.Max * size);
        }
    }

    private bool Moves(int axis) => axis == 0 ? Horizontal : Vertical;

    private Vector2 ToView(PointerData pointer) => CanvasList.FindPoint(View, pointer.Position, pointer.PressCamera) ?? default;

    /// <summary>How far the content, moved by this much, would stand past its end. One that is smaller than the view holds to the top left.</summary>
    private float GetExcess(int axis, float by)
    {
        var (view, content) = (View.Area, ContentArea);
        var (low, high) = (content.Min[axis] + by - view.Min[axis], content.Max[axis] + by - view.Max[axis]);
        if (content.Size[axis] <= view.Size[axis]) return axis == 0 ? low : high;
        return low > 0 ? low : high < 0 ? high : 0;
    }

    /// <summary>The further it is pulled past its end, the less it follows.</summary>
    private static float GiveWay(float excess, float size) => (1 - 1 / (MathF.Abs(excess) * 0.55f / size + 1)) * size * MathF.Sign(excess);

    private float GetPosition(int axis)
    {
        if (!HasContent) return 0;
        var (view, content) = (View.Area, ContentArea);
        var hidden = content.Size[axis] - view.Size[axis];
        if (hidden <= 0.001f) return axis == 0 ? 0 : 1;
        return (view.Min[axis] - content.Min[axis]) / hidden;
    }

    private void SetPosition(int axis, float value)
    {
        if (!HasContent) return;
        var (view, content) = (View.Area, ContentArea);
        var hidden = content.Size[axis] - view.Size[axis];
        if (hidden <= 0.001f) return;
        var (place, by) = (Place, view.Min[axis] - value * hidden - content.Min[axis]);
        place[axis] += by;
        (Place, _velocity[axis]) = (place, 0);
        _contentStart[axis] += by; // a finger that drags goes on from there
    }
}
