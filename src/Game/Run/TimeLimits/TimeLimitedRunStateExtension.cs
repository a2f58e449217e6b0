/*
 * Runs the clock as an extension of the Playing state. Each update takes the frame's time from
 * TimeLimitedRunInfo.TimeLeft, sets the pace through the TimeLimitedRun key and, when the time is
 * used up, dispatches State_TLR_TimeRanOut, which leads to the OutOfTime state. Boosters add time
 * through a tween, and the start of a run resets clock, pace and flags. The info is shared with
 * the display and the other states, so what is written here shows there.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.App.State;
using MAVRO.Base.Clocks;
using MAVRO.Engine.Tweens;
using MAVRO.Events;
using MAVRO.Run.GameModes;
using MAVRO.Run.Revive;
using MAVRO.Run.TimeScales;
using MAVRO.Runner.Character;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Motor.States;
using MAVRO.Runner.Powers;
using MAVRO.Track.Routes;

namespace MAVRO.Run.TimeLimits;

/// <summary>Lets the clock run while playing, slows the game down shortly before the end and stops it there.</summary>
public sealed class TimeLimitedRunStateExtension : StateExtension
{
    private const float GainSeconds = 0.75f;

    /// <summary>
    /// These lookups happen once, at construction, so the systems, the main character and the
    /// scene's info must already be there.
    /// </summary>
    private readonly PowerSystem _powerSystem = SystemProvider.Instance.GetSystem<PowerSystem>()!;
    private readonly CharacterMotor _characterMotor = SystemProvider.Instance.GetSystem<MainCharacterSystem>()!.MainCharacter!.Motor;
    private readonly TimeLimitedRunInfo _info = AppManagers.Scenes.GetInfo<TimeLimitedRunInfo>()!;
    private Tween? _tween;

    /// <summary>What the running gain leads to.</summary>
    private float _finalTimeLeft;

    /// <summary>
    /// Listens for as long as the extension lives, not just while Playing is active; Destroy ends
    /// it.
    /// </summary>
    public TimeLimitedRunStateExtension() => EventProvider.State_PlayerStartedRun.AddListener(Reset);

    private static float Scale
    {
        get => TimeScaleController.GetTimeScale(TimeScaleKey.TimeLimitedRun);
        // A duration of 0 also drops a slowdown still in progress on this key.
        set => TimeScaleController.ChangeTimeScale(TimeScaleKey.TimeLimitedRun, value, 0);
    }

    public override void EnterState() => EventProvider.Pickups_TimeBooster.AddListener(OnTimeBooster);
    public override void ExitState() => EventProvider.Pickups_TimeBooster.RemoveListener(OnTimeBooster);

    public override void UpdateState()
    {
        if (_characterMotor.CurrentState is DeathState) return; // more time is no new life
        _info.IsPaused = _powerSystem.IsJetpackPowerActive;
        if (!_info.IsPaused) _info.TimeLeft = Math.Max(0, _info.TimeLeft - VantorTime.deltaTime);
        _info.IsFlightActive = _characterMotor.LastFlightMode != FlightMode.None;
        // A flight keeps full pace even with no time left; only on the track does an empty clock
        // stop the game.
        if (_info.IsFlightActive) Scale = 1;
        else if (_info.TimeLeft <= 0) Scale = 0;
        else
        {
            SlowDown();
            return;
        }
        // Reached only in flight or at zero. A flight with time left just goes on, and a headstart
        // may finish even on an empty clock.
        if (_info.TimeLeft > 0 || _characterMotor.LastFlightMode == FlightMode.Headstart) return;
        SystemProvider.Instance.GetSystem<ReviveSystem>()?.SelectReviveHint();
        EventProvider.State_TLR_TimeRanOut.DispatchEvent();
    }

    public override void Destroy()
    {
        EventProvider.State_PlayerStartedRun.RemoveListener(Reset);
        EventProvider.Pickups_TimeBooster.RemoveListener(OnTimeBooster);
        Scale = 1;
    }

    private void Reset()
    {
        Scale = 1;
        _tween?.Kill(); // or time found in the last run would come into this one
        (_info.TimeLeft, _info.TotalTimeGained) = (_info.TimeLeftMax, 0);
        (_info.ExtraTimeReviveOffered, _info.BarInitialized) = (false, false);
    }

    /// <summary>Once, when the time gets short. A booster ends it at once.</summary>
    private void SlowDown()
    {
        if (_info.TimeLeft < _info.SlowdownTime)
        {
            // Only a pace of exactly 1 starts the slowdown. Once it has begun the pace is below 1,
            // so later updates don't start it again from the beginning.
            if (Scale == 1) TimeScaleController.ChangeTimeScale(TimeScaleKey.TimeLimitedRun, _info.TimeScaleSlowdownTarget, _info.SlowdownTime);
        }
        else if (Scale < 1) Scale = 1;
    }

    private void OnTimeBooster()
    {
        // A second booster during the gain first completes the one before. With 20 left and
        // boosters of 5, the first heads for 25; if the next comes at 22, the clock jumps to 25
        // and heads for 30, not 27.
        if (_tween is { IsPlaying: true }) _info.TimeLeft = _finalTimeLeft;
        _tween?.Kill();
        // Never fills beyond the maximum: with 50 of 60 left a booster of 15 gives 10, and only
        // those 10 count in TotalTimeGained.
        var gain = Math.Min(_info.PickupTimeValue, _info.TimeLeftMax - _info.TimeLeft);
        _finalTimeLeft = _info.TimeLeft + gain;
        _tween = Tween.To(_info, static info => (float)info.TimeLeft, static (info, time) => info.TimeLeft = time, _finalTimeLeft, GainSeconds)
            .With(Ease.OutQuart);
        _info.TotalTimeGained += gain;
    }
}
