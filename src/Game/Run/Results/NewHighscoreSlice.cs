/*
 * Counts the score label up from the former high score to the points of this run, while the
 * runner's picture grows and celebrates. PrepareShow starts all of it at once: the count, the
 * runner and AllowLater, which opens the way out after a delay in real seconds.
 * HandleTapToContinue serves both the tap and the back command, and does nothing until then. It
 * finishes a count that is still playing, or else goes back and invokes the callbacks found in the
 * navigation context.
 */
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.Engine.Tweens;
using MAVRO.Events;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;

namespace MAVRO.Run.Results;

public sealed class NewHighScoreStateInfo : StateInfo
{
    public Action? CloseCallback { get; set; }
}

/// <summary>The best run so far deserves a moment of its own.</summary>
public sealed class NewHighscoreSlice : Slice
{
    [Authored] private Label _highscoreValueText;

    /// <summary>Speaks of the record that is beaten.</summary>
    [Authored] private SceneObject? _formerText;

    /// <summary>Thrown when the number stands.</summary>
    [Authored] private SceneObject? _confetti;
    [Authored] private SceneObject _tapToContinueText;
    [Authored] private RunnerPicture _runner;
    [Authored] private float _tapToContinueDelay = 3, _moveTime = 2, _animationSpeedStartValue = 3, _animationSpeedTime = 2;

    /// <summary>From where the runner comes in.</summary>
    [Authored] private float _startScale = 0.4f;
    [Authored] private KeyCurve _moveEase = KeyCurve.Linear;
    [Authored] private float _countDelay = 0.45f, _countTime = 1.1f;
    private Tween? _count;
    private bool _allowTapToContinue;

    public override void PrepareShow()
    {
        base.PrepareShow();
        ListenForBack(HandleTapToContinue);
        _tapToContinueText.Active = false;
        CountPastTheFormerOne(AppManagers.CoreRunner.RunSessionData);
        _runner.Show(() => _runner.Celebrate(_animationSpeedStartValue, _animationSpeedTime));
        _runner.Transform.LocalScale = new(_startScale);
        _runner.Transform.ScaleTo(1, _moveTime).With(_moveEase).Unscaled();
        EventProvider.Audio_NewHighScore.DispatchEvent();
        Run(AllowLater());
    }

    public override void PrepareHide()
    {
        base.PrepareHide();
        _count?.Kill();
    }

    [Authored]
    public void HandleTapToContinue()
    {
        if (!_allowTapToContinue) return;
        // The tap that completes the count doesn't leave as well: leaving takes another. With the
        // default times the count ends after 0.45 + 1.1 = 1.55 seconds and taps count from 3, so
        // this matters only when the authored times overlap.
        if (_count is { IsPlaying: true }) // nobody has to watch it
        {
            _count.Complete();
            return;
        }
        // Closed before leaving, so that a second tap on the way out can't go back twice or invoke
        // the callbacks again.
        _allowTapToContinue = false;
        UIManager.Instance?.NavigationManager.GoBack();
        if (NavigationContext!.TryGet<NewHighScoreStateInfo>(out var info)) info.CloseCallback?.Invoke();
        if (NavigationContext.TryGet<StateInfoWithCallbacks>(out var callbacks)) callbacks.OnClose?.Invoke();
    }

    private void CountPastTheFormerOne(RunSessionData record)
    {
        if (_formerText.IsAlive()) _formerText.Active = record.FormerHighScore > 0;
        if (_confetti.IsAlive()) _confetti.Active = false;
        // Capped before the cast, since a larger number would not fit an int. Both functions of
        // the tween share the local: one starts from it, the other writes each step back.
        var (shown, score) = ((int)Math.Min(record.FormerHighScore, int.MaxValue), record.EndGamePoints.Current.Value);
        _highscoreValueText.Text = shown.ToFormattedNumber();
        var counting = Tween.To(this, _ => shown, (slice, value) =>
        {
            shown = value;
            slice._highscoreValueText.Text = value.ToFormattedNumber();
        }, score, _countTime);
        // Kept in a field so that a tap can complete it and PrepareHide can kill it.
        _count = new Sequence(this).Interval(_countDelay).Append(counting).Call(Cheer).Unscaled();
    }

    private void Cheer()
    {
        if (_confetti.IsAlive()) _confetti.Active = true;
        _highscoreValueText.Transform.PunchScale(new(0.25f), 0.5f, swings: 3).Unscaled();
    }

    private IEnumerator<Wait> AllowLater()
    {
        yield return Wait.RealSeconds(_tapToContinueDelay);
        _allowTapToContinue = _tapToContinueText.Active = true;
    }
}
