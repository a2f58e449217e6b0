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
    [Authored] private SceneObject _tapToContinueText;
    [Authored] private RunnerPicture _runner;
    [Authored] private float _tapToContinueDelay = 3, _moveTime = 2, _animationSpeedStartValue = 3, _animationSpeedTime = 2;

    /// <summary>From where the runner comes in.</summary>
    [Authored] private float _startScale = 0.4f;
    [Authored] private KeyCurve _moveEase = KeyCurve.Linear;
    private bool _allowTapToContinue;

    public override void PrepareShow()
    {
        base.PrepareShow();
        EventProvider.Game_StateEscapeInput.AddListener(HandleTapToContinue);
        _tapToContinueText.Active = false;
        _highscoreValueText.Text = AppManagers.CoreRunner.RunSessionData.EndGamePoints.Current.Value.ToFormattedNumber();
        _runner.Show(() => _runner.Celebrate(_animationSpeedStartValue, _animationSpeedTime));
        _runner.Transform.LocalScale = new(_startScale);
        _runner.Transform.ScaleTo(1, _moveTime).With(_moveEase).Unscaled();
        EventProvider.Audio_NewHighScore.DispatchEvent();
        Run(AllowLater());
    }

    public override void PrepareHide()
    {
        base.PrepareHide();
        EventProvider.Game_StateEscapeInput.RemoveListener(HandleTapToContinue);
    }

    [Authored]
    public void HandleTapToContinue()
    {
        if (!_allowTapToContinue) return;
        _allowTapToContinue = false;
        UIManager.Instance?.NavigationManager.GoBack();
        if (NavigationContext!.TryGet<NewHighScoreStateInfo>(out var info)) info.CloseCallback?.Invoke();
        if (NavigationContext.TryGet<StateInfoWithCallbacks>(out var callbacks)) callbacks.OnClose?.Invoke();
    }

    private IEnumerator<Wait> AllowLater()
    {
        yield return Wait.RealSeconds(_tapToContinueDelay);
        _allowTapToContinue = _tapToContinueText.Active = true;
    }
}
