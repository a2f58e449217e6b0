/*
 * Holds the run at time scale 0 while a number counts down, then lets it go on. Entering sets the
 * count and listens for focus, OnStateUpdate lowers it and publishes whole numbers through
 * PauseCountdown, and at zero the subclass's event moves RunnerStateMachine on. The subclasses
 * give the starting number and that event; the one for revives also puts the character and its
 * pursuers back in place.
 */
using MAVRO.App.Core;
using MAVRO.Base.Clocks;
using MAVRO.Events;
using MAVRO.Events.Variables;
using MAVRO.Run.TimeScales;
using MAVRO.Runner.Character;
using MAVRO.Runner.Pursuit;

namespace MAVRO.App.State;

/// <summary>Counts down before the run goes on, in real time. Whoever looks away meanwhile gets the whole count again.</summary>
public abstract class RunStateCountdown : RunnerStateMachineState
{
    /// <summary>How many numbers are counted in a second.</summary>
    private const float CountdownSpeed = 1.75f;

    private GlobalInt _pauseCountdown = null!;
    private GlobalBool _runPaused = null!, _countdownActive = null!;
    /// <summary>
    /// _countdown is measured in numbers, not in seconds; _lastCountdown is the number last shown.
    /// </summary>
    private float _countdown, _lastCountdown;
    private int _countdownTime;
    private bool _paused, _skipFrame;

    protected abstract int GetCountdownTime();
    protected abstract void DispatchExitStateEvent();

    public override void SetupVariables()
    {
        _pauseCountdown = VariableProvider.Instance.GetInt(IntVariableId.PauseCountdown)!;
        (_runPaused, _countdownActive) = (Variable(BoolVariableId.RunPaused), Variable(BoolVariableId.CountdownActive));
    }

    protected override void OnEnterState()
    {
        ShowRunViews();
        EventProvider.State_GameCountdownStarted.DispatchEvent();
        // Has to be read before Restart, which copies it into the count.
        _countdownTime = GetCountdownTime();
        (_paused, _countdownActive.Value) = (false, true);
        Restart();
        AppManagers.CoreRunner.Pause();
        TimeScaleController.ChangeTimeScale(TimeScaleKey.Pause, 0, 0);
        AppCore.Instance.LifeCycle!.OnApplicationFocusEvent.Add(OnFocus);
    }

    protected override void OnStateUpdate()
    {
        if (_paused) return;
        // The first frame after focus returns isn't counted: its unscaled delta may hold the time
        // spent away and could use up the whole count at once.
        if (_skipFrame)
        {
            _skipFrame = false;
            return;
        }
        // At 1.75 numbers a second, a count from 3 lasts about 1.7 seconds and one from 5 about
        // 2.9. Scaled time would stand still here.
        _countdown -= VantorTime.unscaledDeltaTime * CountdownSpeed;
        if (_countdown <= 0)
        {
            _runPaused.Value = false;
            DispatchExitStateEvent();
            _countdownActive.Value = false;
            // Only a count that runs out sets the scale back. OnExitState leaves it alone, so a
            // revive count that is left for a pause stays at 0.
            TimeScaleController.ChangeTimeScale(TimeScaleKey.Pause, 1, 0);
            return;
        }
        var shown = MathF.Ceiling(_countdown);
        // Publishes only when the number drops. From 3, a value of 2.97 rounds up to 3 and is
        // passed over, while 1.99 gives 2 and is shown.
        if (_lastCountdown <= shown) return;
        (_lastCountdown, _pauseCountdown.Value) = (shown, (int)shown);
    }

    protected override void OnExitState()
    {
        (_lastCountdown, _pauseCountdown.Value) = (0, 0);
        (_countdownActive.Value, _runPaused.Value) = (false, false);
        StopListening();
    }

    public override void Destroy()
    {
        // A state destroyed in the middle of its count would otherwise stay on the focus event.
        StopListening();
        base.Destroy();
    }

    private void OnFocus(bool hasFocus)
    {
        (_paused, _skipFrame) = (!hasFocus, hasFocus);
        Restart();
    }

    private void Restart()
    {
        _countdown = _lastCountdown = _countdownTime;
        _pauseCountdown.Value = _countdownTime;
    }

    private void StopListening()
    {
        if (AppCore.Instance.LifeCycle is { } lifeCycle) lifeCycle.OnApplicationFocusEvent.Remove(OnFocus);
    }
}

/// <summary>Counts down after a pause.</summary>
public sealed class RunnerStatePauseCountdown : RunStateCountdown
{
    protected override int GetCountdownTime() => 3;
    protected override void DispatchExitStateEvent() => EventProvider.State_GameUnpaused.DispatchEvent();
}

/// <summary>Counts down after an advert that bought another chance.</summary>
public sealed class RunnerStateReviveCountdown : RunStateCountdown
{
    protected override int GetCountdownTime() => 5;

    /// <summary>Nobody sees the cut: the advert has only just gone. By then the character stands alone in its lane.</summary>
    protected override void OnEnterState()
    {
        base.OnEnterState();
        GetSystem<EnemySystem>().GuardAndDogBehaviour?.ReviveReset();
        var character = GetSystem<MainCharacterSystem>().MainCharacter!;
        character.Motor.MoveToNearestLane();
        character.Graphics.StandUp();
        SharedScene.MainCamera.UpdateGameplay(1);
    }

    protected override void DispatchExitStateEvent() => EventProvider.State_PlayerStartedRevive.DispatchEvent();
}
