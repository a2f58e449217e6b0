/*
 * Shows a countdown kept in two shared variables: one decides whether the group is visible, and
 * each change of the other writes the number, ticks and starts the growth again.
 */
using System.Globalization;
using MAVRO.Engine.Sound;
using MAVRO.Engine.Text;
using MAVRO.Engine.Tweens;
using MAVRO.Events.Variables;

namespace MAVRO.Run.Display;

/// <summary>Three, two, one: each number grows until the next.</summary>
public sealed class CountdownWidget : Component
{
    private const float MinCountdownTextSize = 100, MaxCountdownTextSize = 200, CountdownTextScaleSpeed = 0.75f;

    [Authored] private Label _labelCountdown;
    [Authored] private SceneObject _mainGroup;
    [Authored] private AudioSource? _tick;
    private readonly GlobalBool _countdownActive = VariableProvider.Instance.GetBool(BoolVariableId.CountdownActive)!;
    private readonly GlobalInt _countdownVariable = VariableProvider.Instance.GetInt(IntVariableId.PauseCountdown)!;
    private Tween? _tweener;

    protected override void OnEnabled()
    {
        Listen(_countdownActive, ShowOrHide);
        Listen(_countdownVariable, Count);
        // A countdown may already be going, so the values of now are applied too.
        ShowOrHide(_countdownActive.Value);
        Count(_countdownVariable.Value);
    }

    protected override void OnDisabled() => _tweener?.Kill();

    private void ShowOrHide(bool isCounting) => _mainGroup.Active = isCounting;

    private void Count(int number)
    {
        // Two tweens would fight over the one size.
        _tweener?.Kill();
        // No tick at zero, nor when the widget is enabled with no countdown going.
        if (_countdownActive.Value && number > 0) _tick.OrNull()?.Play();
        _labelCountdown.Text = number.ToString(CultureInfo.InvariantCulture);
        // Back to the smallest before the tween starts, or a 2 would grow on from where the 3
        // stopped.
        _labelCountdown.Size = MinCountdownTextSize;
        _tweener = Tween.To(_labelCountdown, static l => l.Size, static (l, size) => l.Size = size, MaxCountdownTextSize, CountdownTextScaleSpeed).Unscaled();
    }
}
