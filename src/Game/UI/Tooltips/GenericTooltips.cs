using MAVRO.Content.Localization;
using MAVRO.Engine.Animation;
using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Layout;
using MAVRO.UI.Widgets;

namespace MAVRO.UI.Tooltips;

/// <summary>Where the arrow stands for an anchor.</summary>
[Authored]
public sealed class TooltipArrowAnchorPosition
{
    public TooltipArrowAnchor Anchor;
    public float PositionX;

    /// <summary>In half heights of the bubble.</summary>
    public float MultiplierY;

    /// <summary>How far the arrow is turned, in degrees.</summary>
    public float Rotation;
}

/// <summary>A bubble with a text, whose arrow sits where the data say.</summary>
public abstract class GenericBaseTooltip<T> : SimpleTooltip<T> where T : GenericTooltipData
{
    /// <summary>What the bubble keeps from the edge of the window, and the arrow from the corners of the bubble.</summary>
    private const float EdgeOfWindow = 16, EndOfBubble = 66;

    [Authored] protected RichTextLocalized _localized;
    [Authored] private List<TooltipArrowAnchorPosition> _arrowAnchorPositions = [];
    [Authored] private Rect _arrowRoot, _graphicsRoot, _bubbleRoot;
    [Authored] private float _arrowSize;
    [Authored] private ClipPlayer? _clickAnimation, _spawnAnimation;
    [Authored] private CanvasGroup _canvasGroup;

    public override TooltipLocation Location => TooltipData?.Location ?? TooltipLocation.Other;

    public override void OnTooltipClicked() => _clickAnimation.OrNull()?.Play();

    protected override void OnInitialize(T data)
    {
        _localized.SetText(data.GetLocalizedText);
        _canvasGroup.Alpha = 0; // the spawn animation brings it in
        Run(Appear(data.Anchor));
    }

    protected void SetAnchorPoint(TooltipArrowAnchor anchor)
    {
        if (_arrowAnchorPositions.Find(position => position.Anchor == anchor) is not { } place) return;
        LayoutPass.RunNow(_bubbleRoot.SceneObject);
        var arrow = new Vector2(place.PositionX, place.MultiplierY * _bubbleRoot.Height / 2);
        if (place.MultiplierY != 0) arrow.X = KeepInSight(arrow.X);
        _arrowRoot.LocalPosition = new(arrow, 0);
        _arrowRoot.LocalAngles = new(0, 0, place.Rotation);
        _graphicsRoot.LocalPosition = new(GetArrowOffset(anchor) - arrow, 0);
    }

    /// <summary>At the edge of the window the bubble moves aside, and the arrow to its end.</summary>
    private float KeepInSight(float arrow)
    {
        if (Canvas.Of(SceneObject) is not { } canvas) return arrow;
        var (at, half) = (canvas.Transform.ToLocal(Transform.Position).X, _bubbleRoot.Width / 2);
        var (leftmost, rightmost) = (at - canvas.Rect.Area.Max.X + EdgeOfWindow + half, at - canvas.Rect.Area.Min.X - EdgeOfWindow - half);
        var most = Math.Max(half - EndOfBubble, 0);
        return Math.Clamp(leftmost <= rightmost ? Math.Clamp(arrow, leftmost, rightmost) : arrow, -most, most);
    }

    private Vector2 GetArrowOffset(TooltipArrowAnchor anchor) => anchor switch
    {
        TooltipArrowAnchor.TopLeft or TooltipArrowAnchor.TopCenter or TooltipArrowAnchor.TopRight => new(0, -_arrowSize),
        TooltipArrowAnchor.MiddleLeft => new(_arrowSize, 0),
        TooltipArrowAnchor.MiddleRight => new(-_arrowSize, 0),
        TooltipArrowAnchor.BottomLeft or TooltipArrowAnchor.BottomCenter or TooltipArrowAnchor.BottomRight => new(0, _arrowSize),
        _ => Vector2.Zero,
    };

    private IEnumerator<Wait> Appear(TooltipArrowAnchor anchor)
    {
        yield return Wait.EndOfFrame;
        SetAnchorPoint(anchor);
        _spawnAnimation.OrNull()?.Play();
        for (var seen = Transform.Position; ; seen = Transform.Position)
        {
            yield return Wait.EndOfFrame;
            if (Transform.Position != seen) SetAnchorPoint(anchor); // what it points at may still come into the window
        }
    }
}

/// <summary>With a second, smaller text.</summary>
public sealed class GenericDoubleTooltip : GenericBaseTooltip<GenericDoubleTooltipData>
{
    [Authored] private RichTextLocalized _subLocalized;

    public static GenericDoubleTooltipData CreateData(ITooltipLocale locale, ITooltipLocale subLocale, TooltipArrowAnchor anchor) =>
        new() { LocalizedText = locale, SubLocalizedText = subLocale, Anchor = anchor };

    protected override void OnInitialize(GenericDoubleTooltipData data)
    {
        base.OnInitialize(data);
        _subLocalized.SetText(data.GetLocalizedSubText);
    }
}

/// <summary>With the time that is left.</summary>
public sealed class GenericTimerTooltip : GenericBaseTooltip<GenericTimerTooltipData>
{
    [Authored] private UITimeIndicator _timeIndicator;

    public static GenericTimerTooltipData CreateData(ITooltipLocale locale, bool showTimer, TimeSpan timeSpan, TooltipArrowAnchor anchor) =>
        new() { LocalizedText = locale, ShowTimer = showTimer, TimeSpan = timeSpan, Anchor = anchor };

    protected override void OnInitialize(GenericTimerTooltipData data)
    {
        base.OnInitialize(data);
        if (!data.ShowTimer) return;
        _timeIndicator.SetTimeSpan(data.TimeSpan);
        _timeIndicator.SceneObject.Active = true;
    }
}

/// <summary>Does something when it is clicked.</summary>
public sealed class GenericCallbackTooltip : SimpleTooltip<GenericCallbackTooltipData>
{
    private Action? _callback;

    public static GenericCallbackTooltipData CreateData(Action callback) => new() { Callback = callback };

    public override void OnTooltipClicked() => _callback?.Invoke();

    protected override void OnInitialize(GenericCallbackTooltipData data) => _callback = data.Callback;
}
