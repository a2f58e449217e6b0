/*
 * Draws a progress either through an image's fill amount or through the padding of a mask.
 * Initialize must run first: it records the default colours, listens for size changes and draws
 * the current value. Later changes arrive as UpdateVisualsImmediate, which jumps, or
 * UpdateVisualsAnimated, which only notes start, end and starting amount for OnUpdate to move
 * along. Both paths meet in _currentValue, the fraction on display, which UpdateBar turns into
 * pixels.
 */
using MAVRO.Base.Clocks;
using MAVRO.Engine.UI;

namespace MAVRO.UI.Controls;

public enum ProgressBarGrowDirection { Right, Left, Up, Down }

/// <summary>Shows a progress as a filled image, or by a mask over it. A change of the whole bar takes a set time, a smaller one less.</summary>
public class ProgressBar : Progress
{
    /// <summary>
    /// Marks a time or amount as unset. Real durations are zero or more, so a test for &gt;= 0
    /// tells them apart.
    /// </summary>
    private const float None = -1;

    [Authored] private Image _fillImage;
    [Authored] private Color _filledColorTop = new(0, 1, 0), _filledColorBottom = new(0, 1, 0);
    [Authored] private Image? _filledImageTop, _filledImageBottom;
    [Authored] private bool _changeFilledColor;
    [Authored] private RectMask? _rectMask;
    [Authored] private float _updateEntireBarTime = 0.5f, _updateBarMinimumTime;
    [Authored] private KeyCurve _updateBarCurve = KeyCurve.Linear;

    private float _updateBarStartTime = None, _updateBarEndTime = None, _updateFillStartAmount = None, _forcedAnimationTime = None, _currentValue;
    private bool _isUpdatingVisuals;
    private Area _maxRect;
    private Color _defaultColorBottom, _defaultColorTop;

    [Authored] public event Action? OnBeginAnimating, OnDoneAnimating;

    [Authored] public ProgressBarGrowDirection Direction { get; set; }

    /// <summary>From 0 to 1, as shown now.</summary>
    public float DisplayedValue => _currentValue;

    public override void Initialize()
    {
        if (_isInitialized) return;
        _isInitialized = true;
        // RestoreColor returns to these. Initializing again after Reset records whatever colours
        // are showing then, so restore them first if the bar had been filled.
        if (_filledImageBottom.IsAlive()) _defaultColorBottom = _filledImageBottom.Color;
        if (_filledImageTop.IsAlive()) _defaultColorTop = _filledImageTop.Color;
        if (!_fillImage.IsAlive())
        {
            Log.Error("No object with an image component has been referenced for the feedback - this must be addressed.");
            return;
        }
        if (_fillImage.Sprite == null) Log.Error("No Source Image has been assigned for this progressBar's fill Image. This must be addressed.");
        if (_isWholeNumbers) Log.Warning("The IsWholeNumbers check is obsolete.");
        _fillImage.Rect.Resized -= HandleResized; // from before a reset
        _fillImage.Rect.Resized += HandleResized;
        // Measures the bar and draws it at once, so the first picture is not animated.
        HandleResized();
    }

    public override void UpdateVisualsImmediate()
    {
        // Ends a running animation with its event, so listeners of OnBeginAnimating are not left
        // waiting.
        if (_isUpdatingVisuals)
        {
            _isUpdatingVisuals = false;
            OnDoneAnimating.Raise();
        }
        _currentValue = ValueNormalized;
        UpdateBar();
        TryChangeColor();
    }

    public override void UpdateVisualsAnimated()
    {
        // The time follows the distance: from 0.2 to 0.8 with 0.5 s for the entire bar takes 0.3
        // s. The minimum time below also lengthens a forced duration that is shorter.
        var duration = _forcedAnimationTime >= 0 ? _forcedAnimationTime : _updateEntireBarTime * MathF.Abs(ValueNormalized - _currentValue);
        _updateBarStartTime = VantorTime.unscaledTime;
        _updateBarEndTime = _updateBarStartTime + Math.Max(duration, _updateBarMinimumTime);
        (_isUpdatingVisuals, _updateFillStartAmount) = (true, _currentValue);
        // Raised again if a new change arrives during an animation, which then restarts from the
        // fraction shown at that moment.
        OnBeginAnimating.Raise();
    }

    /// <summary>The next animation lasts this long, however far it goes. Ignored while one runs.</summary>
    public void ForceAnimationTime(float seconds)
    {
        if (seconds >= 0 && !_isUpdatingVisuals) _forcedAnimationTime = seconds;
    }

    public void RestoreColor()
    {
        if (_filledImageBottom.IsAlive()) _filledImageBottom.Color = _defaultColorBottom;
        if (_filledImageTop.IsAlive()) _filledImageTop.Color = _defaultColorTop;
    }

    /// <summary>Stops without a word. <see cref="Initialize"/> works again.</summary>
    public void Reset()
    {
        // _currentValue is kept, so a later animation starts from what is on display.
        _updateBarStartTime = _updateBarEndTime = _updateFillStartAmount = _forcedAnimationTime = None;
        (_isUpdatingVisuals, _isInitialized) = (false, false);
    }

    protected override void OnUpdate()
    {
        if (!_isUpdatingVisuals) return;
        var now = VantorTime.unscaledTime;
        // Testing the end first also covers a duration of zero: start and end are then equal and
        // the division below is never reached.
        if (_updateBarEndTime <= now)
        {
            _currentValue = ValueNormalized;
            UpdateBar();
            (_forcedAnimationTime, _isUpdatingVisuals) = (None, false);
            // The flags are cleared before this, so a listener can force a time or start the next
            // animation from here.
            OnDoneAnimating.Raise();
            TryChangeColor();
            return;
        }
        var part = Math.Clamp((now - _updateBarStartTime) / (_updateBarEndTime - _updateBarStartTime), 0, 1);
        // Maps the elapsed part onto the curve's own time range, which need not run from 0 to 1.
        var eased = _updateBarCurve.At(float.Lerp(_updateBarCurve.Start, _updateBarCurve.End, part));
        // The target is read anew each frame, so a value changed without a visual update still
        // bends the running movement. Clamping cuts off any overshoot of the curve.
        _currentValue = float.Lerp(_updateFillStartAmount, ValueNormalized, Math.Clamp(eased, 0, 1));
        UpdateBar();
    }

    protected override void OnDestroyed()
    {
        if (_fillImage.IsAlive()) _fillImage.Rect.Resized -= HandleResized;
    }

    private void HandleResized()
    {
        _maxRect = _fillImage.Rect.Area;
        UpdateVisualsImmediate();
    }

    private void UpdateBar()
    {
        if (!_rectMask.IsAlive())
        {
            if (_fillImage.IsAlive()) _fillImage.FillAmount = _currentValue;
            return;
        }
        // The part to cover: at a width of 200 and a value of 0.25, 150 stays hidden. Growing
        // right puts it in the third padding value, left in the first, up in the fourth and down
        // in the second.
        var hidden = _maxRect.Size * (1 - _currentValue);
        _rectMask.Padding = Direction switch
        {
            ProgressBarGrowDirection.Right => new(0, 0, hidden.X, 0),
            ProgressBarGrowDirection.Left => new(hidden.X, 0, 0, 0),
            ProgressBarGrowDirection.Up => new(0, 0, 0, hidden.Y),
            _ => new(0, hidden.Y, 0, 0),
        };
    }

    private void TryChangeColor()
    {
        // The fill image's own amount must be full too. UpdateBar leaves that amount alone when a
        // mask is used, so there it depends on how the image was set up.
        if (!_changeFilledColor || _currentValue < 1 || !_fillImage.IsAlive() || _fillImage.FillAmount < 1) return;
        if (!_filledImageTop.IsAlive() || !_filledImageBottom.IsAlive()) return;
        (_filledImageTop.Color, _filledImageBottom.Color) = (_filledColorTop, _filledColorBottom);
    }
}
