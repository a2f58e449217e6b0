using MAVRO.Base.Logging;
using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Controls;
using MAVRO.UI.Common;

namespace MAVRO.UI.Widgets;

public enum ScrollDirection { Vertical, Horizontal }

/// <summary>Brings an element of a list to the middle of the view, the longer the way the slower.</summary>
public sealed class ScrollListSnapping : Component
{
    [Authored] private Rect _scrollListContents;
    [Authored] private ScrollView _scrollRect;
    [Authored] private ScrollDirection _scrollDirection;

    /// <summary>The distance, in parts of the whole way, from which on it takes the longest time.</summary>
    [Authored] private float _minScrollTime, _maxScrollTime = 1.5f, _referenceScrollDistance = 0.5f;
    [Authored] private KeyCurve? _scrollEase;
    [Authored] private bool _debug;

    private readonly Vector3[] _reusableCornersArray = new Vector3[4];
    private Area _reusableElementRect;
    private Rect? _viewPort;

    public Rect View => _viewPort ??= _scrollRect.View;
    private int Axis => _scrollDirection == ScrollDirection.Vertical ? 1 : 0;

    /// <param name="forcedDuration">0: at once. Below zero: by the way to go.</param>
    public Tween? ScrollToElement(Rect element, float forcedDuration = -1, KeyCurve? curve = null) => Scroll(element, Axis, forcedDuration, curve ?? _scrollEase);

    /// <inheritdoc cref="ScrollToElement"/>
    public Tween? ScrollToElementVertical(Rect element, float forcedDuration, KeyCurve? curve) => Scroll(element, 1, forcedDuration, curve);

    /// <inheritdoc cref="ScrollToElement"/>
    public Tween? ScrollToElementHorizontal(Rect element, float forcedDuration, KeyCurve? curve) => Scroll(element, 0, forcedDuration, curve);

    public Tween TweenScroll(float endValue, float duration) =>
        Tween.To(this, static s => s.GetNormalizedPos(), static (s, value) => s.SetScrollPos(value), endValue, duration).Unscaled();

    public void SetScrollPos(float value) => Set(Axis, value);
    public float GetNormalizedPos() => _scrollRect.NormalizedPosition[Axis];

    private Tween? Scroll(Rect element, int axis, float forcedDuration, KeyCurve? curve)
    {
        element.GetLocalRectRelativeTo(View, _reusableCornersArray, ref _reusableElementRect);
        var elementCenter = _reusableElementRect.Center[axis];
        _scrollListContents.GetLocalRectRelativeTo(View, _reusableCornersArray, ref _reusableElementRect);
        var way = _reusableElementRect.Size[axis] - View.Size[axis];
        if (way <= 0) return null; // all of it is in view
        var current = _scrollRect.NormalizedPosition[axis];
        var wanted = current - (View.Area.Center[axis] - elementCenter) / way;
        if (_debug) EngineLog.Info($"Scrolling to {wanted}");
        var target = Math.Clamp(wanted, 0, 1);
        var factor = Math.Clamp(MathF.Abs(target - current) / _referenceScrollDistance, 0, 1);
        if (_debug) EngineLog.Info($"Scroll time factor {factor}");
        if (forcedDuration == 0)
        {
            Set(axis, target);
            return null;
        }
        var time = forcedDuration >= 0 ? forcedDuration : float.Lerp(_minScrollTime, _maxScrollTime, factor);
        return Tween.To(_scrollRect, s => s.NormalizedPosition[axis], (_, value) => Set(axis, value), target, time).With(curve).Unscaled();
    }

    private void Set(int axis, float value)
    {
        if (axis == 1) _scrollRect.VerticalPosition = value;
        else _scrollRect.HorizontalPosition = value;
    }
}

/// <summary>Shows a copy of an element at the edge of a list while the element itself is out of sight: the player's own row.</summary>
public sealed class ScrollListFrozenElement : Component
{
    /// <summary>Past which end the copy shows.</summary>
    public enum Mode { Default, FreezeBelowMinimum, FreezeAboveMaximum }

    [Authored] private ScrollView _scrollRect;
    [Authored] private SceneObject _frozenElement;
    [Authored] private Mode _mode;

    private readonly Vector3[] _fourCornersArray = new Vector3[4];
    private Rect? _referenceElement;
    private Area _viewportWorldRect, _elementWorldRect;

    public void Initialize(Rect referenceElement)
    {
        _referenceElement = referenceElement;
        Refresh();
    }

    public void Refresh()
    {
        if (!_referenceElement.IsAlive()) return;
        _scrollRect.View.GetWorldRectNoAlloc(_fourCornersArray, ref _viewportWorldRect); // a window changes its size, and a screen grows as it appears
        _referenceElement.GetWorldRectNoAlloc(_fourCornersArray, ref _elementWorldRect);
        var isInside = (!_scrollRect.Vertical && _scrollRect.Horizontal) || IsInside(1);
        if (_scrollRect.Horizontal || !_scrollRect.Vertical) isInside &= IsInside(0);
        _frozenElement.Active = !isInside;
    }

    protected override void OnStarted() => _scrollRect.ValueChanged += HandleScrolled;

    private void HandleScrolled(Vector2 _) => Refresh();

    private bool IsInside(int axis) =>
        (_elementWorldRect.Min[axis] > _viewportWorldRect.Min[axis] || _mode == Mode.FreezeAboveMaximum) &&
        (_elementWorldRect.Max[axis] < _viewportWorldRect.Max[axis] || _mode == Mode.FreezeBelowMinimum);
}
