/*
 * Shows the time left of a timed run as fill, text, colours and icon. It has no update of its own:
 * others call UpdateBarText, UpdateFill and UpdateBarColors, and the opening moves on only through
 * UpdateFill. SetBarFill first waits, then fills the bar over a short time, and sets
 * BarInitialized in the shared run info when done; from then on the fill follows the real time. As
 * each call in the opening takes off one frame's time, UpdateFill should be called once per frame.
 */
using MAVRO.App;
using MAVRO.Base.Clocks;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.Events;
using MAVRO.Run.GameModes;
using MAVRO.UI.Controls;
using MAVRO.UI.Effects;

namespace MAVRO.Run.TimeLimits;

/// <summary>The time as a bar. At first it fills up, then it tells the truth.</summary>
public sealed class TimeLimitedRunBar : Component
{
    private const string SpawnAnimation = "TLR_BarIconSpawnAnimation", GainAnimation = "TLR_IconGainedTimeAnimation";
    private static readonly ColorGradient _dark = new([(new(0, 0, 0), 0), (Color.White, 1)], [(1, 0), (1, 1)]);

    [Authored] private Label _timeLeftText;
    [Authored] private Image _barFill;
    [Authored] private ColorGradient _gradientNormalOuter = _dark, _gradientNormalInner = _dark;
    [Authored] private ColorGradient _gradientLowOuter = _dark, _gradientLowInner = _dark;
    [Authored] private ColorGradient _gradientPauseOuter = _dark, _gradientPauseInner = _dark;
    [Authored] private GradientImageEffect? _gradientImageInner, _gradientImageOuter;
    [Authored] private SceneObject _regularIcon, _pausedIcon;

    /// <summary>In real seconds: the wait before the bar fills, and how long that takes.</summary>
    [Authored] private float _barAppearTime = 1, _firstBarUpdateTime = 0.7f;
    [Authored] private FillFollower? _fillFollower;
    [Authored] private KeyCurve? _fillCurve;
    [Authored] private ClipPlayer? _iconAnimation;
    private TimeLimitedRunInfo _info = null!;
    private bool _playedPopInAnimation, _lowTimeLastCheck, _pausedLastCheck, _hasColors;
    private float _barShowTimeLeft, _barAppearTimeLeft;

    public void UpdateBarText(string text) => _timeLeftText.Text = text;
    /// <summary>
    /// 15 of 60 seconds give 0.25; a time below zero shows an empty bar.
    /// </summary>
    public void UpdateFill() => SetBarFill(MathF.Max(_info.TimeLeft / _info.TimeLeftMax, 0));

    public void UpdateBarColors(bool isLow)
    {
        // Nothing is repainted while both states stay the same. _hasColors lets the first call
        // through, when there is nothing to compare with.
        if (_hasColors && (isLow, _info.IsPaused) == (_lowTimeLastCheck, _pausedLastCheck)) return;
        (_hasColors, _lowTimeLastCheck, _pausedLastCheck) = (true, isLow, _info.IsPaused);
        // Pause goes before low time: a paused clock shows the pause colours even in its last
        // seconds.
        var (outer, inner) = _info.IsPaused ? (_gradientPauseOuter, _gradientPauseInner)
            : isLow ? (_gradientLowOuter, _gradientLowInner)
            : (_gradientNormalOuter, _gradientNormalInner);
        Paint(_gradientImageOuter, outer);
        Paint(_gradientImageInner, inner);
        (_regularIcon.Active, _pausedIcon.Active) = (!_info.IsPaused, _info.IsPaused);
    }

    protected override void OnCreated()
    {
        // Without run info in the scene an empty one stands in, and its maximum of 1 keeps
        // UpdateFill from dividing by zero.
        _info = AppManagers.Scenes.GetInfo<TimeLimitedRunInfo>() ?? new() { TimeLeftMax = 1 };
        (_barFill.FillAmount, _barShowTimeLeft, _barAppearTimeLeft) = (0, _firstBarUpdateTime, _barAppearTime);
        // The follower rests during the opening; SetBarFill switches it on once the real time is
        // shown.
        _fillFollower.OrNull()?.Enabled = false;
        Listen(EventProvider.Pickups_TimeBooster, OnGainedTimeBoost);
    }

    private static void Paint(GradientImageEffect? effect, ColorGradient gradient)
    {
        if (!effect.IsAlive()) return;
        effect.EffectGradient = gradient;
        (effect.Enabled, effect.Enabled) = (false, true); // the picture is drawn anew
    }

    private void OnGainedTimeBoost()
    {
        // Rewound first, so a second booster starts the animation from its beginning.
        _iconAnimation.OrNull()?.Rewind();
        _iconAnimation.OrNull()?.Play(GainAnimation);
    }

    private void SetBarFill(float value)
    {
        if (_info.BarInitialized)
        {
            _fillFollower.OrNull()?.Enabled = true;
            _barFill.FillAmount = value;
            return;
        }
        if (!_playedPopInAnimation) _iconAnimation.OrNull()?.Play(SpawnAnimation);
        _playedPopInAnimation = true;
        if (_barAppearTimeLeft > 0)
        {
            _barAppearTimeLeft -= VantorTime.unscaledDeltaTime;
            // In the frame that ends the wait, the code goes on and the fill begins at once.
            if (_barAppearTimeLeft > 0) return;
        }
        _barShowTimeLeft -= VantorTime.unscaledDeltaTime;
        // Rises from 0 to 1 as the time runs down: with 0.35 of 0.7 seconds left, it is 0.5. A
        // curve may bend this, but the clamp holds it within the bar.
        var shown = 1 - _barShowTimeLeft / _firstBarUpdateTime;
        if (_fillCurve != null) shown = Math.Clamp(_fillCurve.At(shown), 0, 1);
        _barFill.FillAmount = shown;
        // The opening ends when the rising bar reaches the real value, or at the latest when its
        // time is up. With a real value of 0.6, a bar at 0.62 is enough, and the next call shows
        // the real one.
        _info.BarInitialized = value <= shown || _barShowTimeLeft <= 0;
    }
}
