using System.Text;
using MAVRO.App;
using MAVRO.App.Clocks;
using MAVRO.Engine.Text;
using MAVRO.Engine.Tweens;
using MAVRO.Foundation.Texts;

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
    private Routine? _boosterBlinkingRoutine, _doublerBlinkingRoutine, _mysteryMultiplierBlinkingRoutine;
    private float _boosterBlinkTime;
    private int _lastMultiplier, _multiplierDisplayValue;
    private Tween? _tweener;
    private StringBuilder _stringBuilder = new(8);

    private static CoreRunMultiplier Multiplier => AppManagers.CoreRunner.RunMultiplier;
    private Color NonBlinkColor => Multiplier.MysteryPowerupMultiplier > 0 ? _mysteryPowerupColor : _idleColor;

    public void Initialize(StringBuilder stringBuilder)
    {
        (_lastMultiplier, _stringBuilder) = (0, stringBuilder);
        UpdateMultiplierValue(immediate: true);
        Write();
        OnDoublerChanged(Multiplier.DoubleScorePowerupActive);
        if (Multiplier.MysteryPowerupMultiplier > 0) _label.Color = _mysteryPowerupColor;
    }

    protected override void OnEnabled()
    {
        _label.Color = NonBlinkColor;
        Multiplier.OnScoreBoosterMultiplierApplied += OnBoosterChanged;
        Multiplier.OnMysteryPowerupMultiplierApplied += OnMysteryChanged;
        Multiplier.OnDoubleScorePowerupMultiplierApplied += OnDoublerChanged;
        AppManagers.ScoreMultiplier.OnScoreMultiplierUpdated += OnBaseChanged;
    }

    protected override void OnDisabled()
    {
        Multiplier.OnScoreBoosterMultiplierApplied -= OnBoosterChanged;
        Multiplier.OnMysteryPowerupMultiplierApplied -= OnMysteryChanged;
        Multiplier.OnDoubleScorePowerupMultiplierApplied -= OnDoublerChanged;
        AppManagers.ScoreMultiplier.OnScoreMultiplierUpdated -= OnBaseChanged;
        _lastMultiplier = 0;
        _tweener?.Kill();
        StopRoutines();
        (_boosterBlinkingRoutine, _doublerBlinkingRoutine, _mysteryMultiplierBlinkingRoutine) = (null, null, null);
    }

    protected override void OnUpdate() => Write();

    private void Write()
    {
        if (_multiplierDisplayValue == _lastMultiplier) return;
        _lastMultiplier = _multiplierDisplayValue;
        _stringBuilder.CleanAndConcat(_lastMultiplier);
        _stringBuilder.Insert(0, MultiplierPrefix);
        _label.SetText(_stringBuilder);
    }

    private void UpdateMultiplierValue(bool immediate)
    {
        var target = Multiplier.TotalValue;
        _tweener?.Kill();
        _tweener = null;
        if (immediate || _multiplierDisplayValue >= target) _multiplierDisplayValue = target;
        else _tweener = Tween.To(this, static e => e._multiplierDisplayValue, static (e, value) => e._multiplierDisplayValue = value, target, _countupTime).With(Ease.Linear).Unscaled();
    }

    private void OnBaseChanged() => UpdateMultiplierValue(immediate: _tweener is not { IsPlaying: true });

    private void OnBoosterChanged(int added)
    {
        UpdateMultiplierValue(immediate: false);
        if (added < 1) return;
        _boosterBlinkTime = 0; // one that blinks already goes on for longer
        _boosterBlinkingRoutine ??= Run(BlinkForBooster());
    }

    private void OnMysteryChanged(int added)
    {
        UpdateMultiplierValue(immediate: false);
        if (_boosterBlinkingRoutine != null || _doublerBlinkingRoutine != null) return;
        if (added > 0) _mysteryMultiplierBlinkingRoutine ??= Run(BlinkForMystery());
        _label.Color = NonBlinkColor;
    }

    private void OnDoublerChanged(bool isActive)
    {
        UpdateMultiplierValue(immediate: true);
        if (isActive && _boosterBlinkingRoutine == null && _mysteryMultiplierBlinkingRoutine == null) _doublerBlinkingRoutine ??= Run(BlinkForDoubler());
    }

    private IEnumerator<Wait> BlinkForBooster()
    {
        for (; _boosterBlinkTime < _boosterBlinkingDuration; _boosterBlinkTime += VantorTime.unscaledDeltaTime)
        {
            Blink(_scoreBoosterBlinkColor, _boosterBlinkTime * _blinkFrequency);
            yield return Wait.NextFrame;
        }
        (_label.Color, _boosterBlinkingRoutine) = (NonBlinkColor, null);
        if (Multiplier.DoubleScorePowerupActive) _doublerBlinkingRoutine ??= Run(BlinkForDoubler());
    }

    private IEnumerator<Wait> BlinkForDoubler()
    {
        for (var time = 0f; Multiplier.DoubleScorePowerupActive; time += VantorTime.unscaledDeltaTime)
        {
            Blink(_scoreDoublerPowerupBlinkColor, time * _blinkFrequency);
            yield return Wait.NextFrame;
        }
        (_label.Color, _doublerBlinkingRoutine) = (NonBlinkColor, null);
    }

    private IEnumerator<Wait> BlinkForMystery()
    {
        for (var time = 0f; time < _boosterBlinkingDuration; time += VantorTime.unscaledDeltaTime)
        {
            Blink(_mysteryPowerupColor, time * _mysteryBlinkFrequency);
            yield return Wait.NextFrame;
        }
        (_label.Color, _mysteryMultiplierBlinkingRoutine) = (NonBlinkColor, null);
    }

    /// <summary>From white to the colour and back.</summary>
    private void Blink(Color color, float time)
    {
        var part = 1 - MathF.Abs(time % 2 - 1);
        _label.Color = new(float.Lerp(_white.R, color.R, part), float.Lerp(_white.G, color.G, part), float.Lerp(_white.B, color.B, part));
    }
}
