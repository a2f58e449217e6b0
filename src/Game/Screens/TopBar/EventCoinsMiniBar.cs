/*
 * Shows the balance of the season's coins with a countdown to the season's end, and brings the bar
 * in and out of view. Init hands the end time to the countdown and puts the counter into its
 * default state. Whether the bar is seen depends on the alpha of the canvas group, while DropDown
 * and DropUp move the root between its resting height and one above it. Both go through Drop,
 * which keeps one tween at a time. OnCreated has to run before them, as it records the resting
 * height, the offset and the timer's colour.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.TopBar;

/// <summary>The coins of the season, and how long they are good for. It drops in where they can be spent.</summary>
public sealed class EventCoinsMiniBar : Component
{
    [Authored] private Rect? _root;

    /// <summary>How long it takes to come down or to go, in seconds.</summary>
    [Authored] private float _dropAnimationTs = 0.3f;
    [Authored] private UITimeUpdater _timeIndicator;
    [Authored] private Image _timerBackground;
    [Authored] private Color _expirationWarningColor = new(1, 0, 0);
    [Authored] private bool _showExpirationWarning = true;

    /// <summary>Seconds before the end.</summary>
    [Authored] private long _warningThreshold = 172800;
    [Authored] private CurrencyCounter _currencyCounter;
    [Authored] private CurrencyCounterState _defaultCurrencyCounterState;
    [Authored] private CanvasGroup _canvasGroups;

    private Color _originalColor;
    private float _offsetY, _originalAnchorY;
    private Tween? _drop;

    public bool IsShown => _canvasGroups.Alpha > 0;

    private Rect Root => _root ??= SceneObject.Get<Rect>()!;

    /// <summary>With the season that is on. Without one, there is nothing to see.</summary>
    public void Init()
    {
        if (AppManagers.SeasonHunt is { IsWithinActiveSeason: true, SeasonEnd: { } end }) Init(end);
        else Hide();
    }

    public void Init(DateTime endTime)
    {
        UpdateTimeIndicator(endTime);
        _currencyCounter.SetDefaultState(_defaultCurrencyCounterState);
        _currencyCounter.SetState(_defaultCurrencyCounterState);
        // SetState reads the wallet only for Unlocked, so a counter that starts Locked gets its
        // first number here.
        _currencyCounter.SetDirectly();
    }

    /// <param name="visible">Off, it goes up first.</param>
    public void UpdateVisibility(bool visible)
    {
        if (!visible)
        {
            DropUp();
            return;
        }
        Show();
        DropDown(_dropAnimationTs);
    }

    public void Show()
    {
        _canvasGroups.Alpha = 1;
        if (AppManagers.SeasonHunt.SeasonEnd is { } end) UpdateTimeIndicator(end); // another season may have begun
    }

    public void Hide() => _canvasGroups.Alpha = 0;

    public void ShowImmediate()
    {
        Show();
        DropDown(0);
    }

    public void DropDown(float duration) => Drop(_originalAnchorY, duration);
    public void DropUp() => Drop(_originalAnchorY + _offsetY, _dropAnimationTs)?.OnComplete(Hide);

    public void UpdateTimeIndicator(DateTime endTime)
    {
        _timeIndicator.Init(endTime, showBackground: false, textKey: null, updateTimer: true, usesLocalTime: false);
        // The fraction of a second is cut off and the limit itself counts: at 172800, 172800.9
        // seconds left still warn and 172801 don't. An end already past gives a negative number
        // and warns too.
        var isShort = _showExpirationWarning && (int)(endTime - AppCore.Time.ClientTime).TotalSeconds <= _warningThreshold;
        _timerBackground.Color = isShort ? _expirationWarningColor : _originalColor;
    }

    /// <summary>
    /// A root 80 high that rests at Y 10 gets an offset of 160, so DropUp takes it to 170.
    /// </summary>
    protected override void OnCreated() => (_originalColor, _originalAnchorY, _offsetY) = (_timerBackground.Color, Root.AnchoredPosition.Y, Root.Size.Y * 2);

    /// <summary>
    /// A movement starts from where the root is now, so turning round halfway makes no jump. A
    /// duration of zero places it at once and gives null, as there is no tween to wait for.
    /// </summary>
    private Tween? Drop(float y, float duration)
    {
        _drop?.Kill();
        _drop = null;
        if (duration > 0) return _drop = Root.MoveAnchoredTo(Root.AnchoredPosition with { Y = y }, duration).Unscaled();
        Root.AnchoredPosition = Root.AnchoredPosition with { Y = y };
        return null;
    }
}
