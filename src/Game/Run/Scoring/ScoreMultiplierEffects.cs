/*
 * Keeps the label in step with the run's multiplier. Listeners call UpdateMultiplierValue, which
 * sets the display value at once or lets the tween move it, and Write puts it on the label in the
 * next update. Three frame loops, for booster, doubler and mystery powerup, colour the same label,
 * so the handlers check which of them runs before starting another. When a loop ends, it leaves
 * the label in NonBlinkColor.
 */
using System.Text;
using MAVRO.App;
using MAVRO.Base.Clocks;
using MAVRO.Base.Texts;
using MAVRO.Engine.Text;
using MAVRO.Engine.Tweens;

namespace MAVRO.Run.Scoring;

/// <summary>Shows the multiplier of the run: it counts up, drops at once, and blinks in a colour for each reason to be glad.</summary>
public sealed class ScoreMultiplierEffects : Component
{
    private const char MultiplierPrefix = 'x';
    private static readonly Color _white = new(1, 1, 1);

    [Authored] private Label _label;
    [Authored] private float _countupTime = 2.5f;
    [Authored] private Color _idleColor = new(1, 0.922f, 0.016f);
    [Authored] private Color _scoreBoosterBlinkColor = new(0, 0, 1), _scoreDoublerPowerupBlinkColor = new(0, 1, 0), _mysteryPowerupColor = new(0, 1, 1);
    [Authored] private float _blinkFrequency = 3, _mysteryBlinkFrequency = 6;
    [Authored] private float _boosterBlinkingDuration = 4;
    private FrameLoop _boosterBlinking = null!, _doublerBlinking = null!, _mysteryBlinking = null!;
    private float _boosterBlinkTime, _doublerBlinkTime, _mysteryBlinkTime;
    /// <summary>
    /// The first is the number last written to the label. Setting it to 0 makes Write fill the
    /// label again for any other number.
    /// </summary>
    private int _lastMultiplier, _multiplierDisplayValue;
    private ValueTween<int>? _tweener;
    private StringBuilder _stringBuilder = new(8);

    private static CoreRunMultiplier Multiplier => AppManagers.CoreRunner.RunMultiplier;
    private Color NonBlinkColor => Multiplier.MysteryPowerupMultiplier > 0 ? _mysteryPowerupColor : _idleColor;

    public void Initialize(StringBuilder stringBuilder)
    {
        (_lastMultiplier, _stringBuilder) = (0, stringBuilder);
        // Sets the number directly, so that the Write below shows the current value and not a
        // count from an old one.
        UpdateMultiplierValue(immediate: true);
        Write();
        // The doubler may have been switched on before this component listened, so its handler is
        // called by hand.
        OnDoublerChanged(Multiplier.DoubleScorePowerupActive);
        if (Multiplier.MysteryPowerupMultiplier > 0) _label.Color = _mysteryPowerupColor;
    }

    protected override void OnCreated()
    {
        (_boosterBlinking, _doublerBlinking, _mysteryBlinking) = (new(this, BlinkForBooster), new(this, BlinkForDoubler), new(this, BlinkForMystery));
        // Built once and stopped right away; UpdateMultiplierValue restarts this same tween with a
        // new target each time. It runs on unscaled time, so slowed game time doesn't slow the
        // count.
        _tweener = Tween.To(this, static e => e._multiplierDisplayValue, static (e, value) => e._multiplierDisplayValue = value, 0, _countupTime);
        _tweener.With(Ease.Linear).Unscaled().Kill();
    }

    protected override void OnEnabled()
    {
        _label.Color = NonBlinkColor;
        Listen(Multiplier.OnScoreBoosterMultiplierApplied, OnBoosterChanged);
        Listen(Multiplier.OnMysteryPowerupMultiplierApplied, OnMysteryChanged);
        Listen(Multiplier.OnDoubleScorePowerupMultiplierApplied, OnDoublerChanged);
        Listen(AppManagers.ScoreMultiplier.OnScoreMultiplierUpdated, OnBaseChanged);
    }

    protected override void OnDisabled()
    {
        // The label is written anew after the next enabling, even if the number is the same.
        _lastMultiplier = 0;
        _tweener?.Kill();
        StopRoutines();
    }

    protected override void OnUpdate() => Write();

    private void Write()
    {
        // The text is built only when the number has changed, not in every frame.
        if (_multiplierDisplayValue == _lastMultiplier) return;
        _lastMultiplier = _multiplierDisplayValue;
        _stringBuilder.CleanAndConcat(_lastMultiplier);
        _stringBuilder.Insert(0, MultiplierPrefix);
        _label.SetText(_stringBuilder);
    }

    private void UpdateMultiplierValue(bool immediate)
    {
        var target = Multiplier.TotalValue;
        // A count still under way would overwrite a value set directly, so it is stopped first.
        _tweener?.Kill();
        // From 10 to 15 the number counts up over _countupTime; from 15 to 10 it jumps.
        if (immediate || _multiplierDisplayValue >= target) _multiplierDisplayValue = target;
        else _tweener?.Restart(target, _countupTime);
    }

    /// <summary>
    /// If a count is running, it is restarted towards the new target instead of being cut short by
    /// a jump.
    /// </summary>
    private void OnBaseChanged() => UpdateMultiplierValue(immediate: _tweener is not { IsPlaying: true });

    private void OnBoosterChanged(int added)
    {
        UpdateMultiplierValue(immediate: false);
        // With no booster left, only the number changes.
        if (added < 1) return;
        _boosterBlinkTime = 0; // one that blinks already goes on for longer
        Start(_boosterBlinking, ref _boosterBlinkTime);
    }

    private void OnMysteryChanged(int added)
    {
        UpdateMultiplierValue(immediate: false);
        // The other two go before the mystery colour. They set the label in each frame and choose
        // NonBlinkColor at their end, so nothing is lost by leaving here.
        if (_boosterBlinking.IsRunning || _doublerBlinking.IsRunning) return;
        if (added > 0) Start(_mysteryBlinking, ref _mysteryBlinkTime);
        _label.Color = NonBlinkColor;
    }

    private void OnDoublerChanged(bool isActive)
    {
        // A doubled number appears at once: 10 becomes 20 without counting.
        UpdateMultiplierValue(immediate: true);
        // While the booster blinks, the doubler isn't started here; BlinkForBooster starts it at
        // its end.
        if (isActive && !_boosterBlinking.IsRunning && !_mysteryBlinking.IsRunning) Start(_doublerBlinking, ref _doublerBlinkTime);
    }

    private bool BlinkForBooster()
    {
        if (Blink(_boosterBlinkTime < _boosterBlinkingDuration, _scoreBoosterBlinkColor, ref _boosterBlinkTime, _blinkFrequency)) return true;
        // Reached only when the booster's time is up. The doubler may have come meanwhile, and
        // gets its turn now.
        if (Multiplier.DoubleScorePowerupActive) Start(_doublerBlinking, ref _doublerBlinkTime);
        return false;
    }

    /// <summary>
    /// Has no time limit: it blinks for as long as the doubler is active.
    /// </summary>
    private bool BlinkForDoubler() => Blink(Multiplier.DoubleScorePowerupActive, _scoreDoublerPowerupBlinkColor, ref _doublerBlinkTime, _blinkFrequency);
    /// <summary>
    /// Lasts as long as the booster's blinking, but at its own frequency.
    /// </summary>
    private bool BlinkForMystery() => Blink(_mysteryBlinkTime < _boosterBlinkingDuration, _mysteryPowerupColor, ref _mysteryBlinkTime, _mysteryBlinkFrequency);

    /// <summary>One that blinks already goes on.</summary>
    private static void Start(FrameLoop blinking, ref float time)
    {
        if (blinking.IsRunning) return;
        time = 0;
        blinking.Start();
    }

    /// <summary>From white to the colour and back, for as long as it goes on.</summary>
    private bool Blink(bool goesOn, Color color, ref float time, float frequency)
    {
        // A triangle wave between 0 and 1. At frequency 3 it is 0 at the start, 1 after a third of
        // a second and 0 again after two thirds, so one round takes 2 / frequency seconds.
        var part = 1 - MathF.Abs(time * frequency % 2 - 1);
        _label.Color = goesOn ? FromWhite(color, part) : NonBlinkColor;
        time += VantorTime.unscaledDeltaTime;
        return goesOn;
    }

    private static Color FromWhite(Color to, float part) =>
        new(float.Lerp(_white.R, to.R, part), float.Lerp(_white.G, to.G, part), float.Lerp(_white.B, to.B, part));
}
