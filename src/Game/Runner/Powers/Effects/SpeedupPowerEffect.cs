/*
 * Speeds the character up through a movement ability whose share rises after activation and falls
 * after deactivation. Each step of a ramp sets the share and lets the motor work out its target
 * speed again. Since slowing down outlasts the power, the ability loses its user only when that
 * ramp is over, or in OnDisabled if that comes first. Flights hide the stripes but leave the speed
 * alone.
 */
using MAVRO.Base.Clocks;
using MAVRO.Events;
using MAVRO.Runner.Abilities;

namespace MAVRO.Runner.Powers.Effects;

/// <summary>Faster, softly in and out.</summary>
public sealed class SpeedupPowerEffect : CharacterPowerEffect
{
    [Authored] private MovementAbility _speedAbility;
    [Authored] private bool _playSpeedStripes = true;
    [Authored] private float _speedAdjustmentDuration = 0.5f;
    private MovementAbilityInstance? _abilityInstance;
    private Routine? _speedRoutine;

    /// <summary>Whoever draws the stripes of speed listens here.</summary>
    public static ListenerList<Action<bool>> OnSpeedStripes { get; } = new();

    public override void OnActivated()
    {
        _abilityInstance = Motor.Abilities.AddAbility(new MovementAbilityInstance(_speedAbility), process: true)!;
        Resume();
        FollowFlights();
        _abilityInstance.RegisterUser(this);
        Ramp(isRising: true);
    }

    public override void OnDeactivated()
    {
        if (_abilityInstance == null) return; // the end of a run also stops a board that was never ridden
        Suspend();
        Ramp(isRising: false);
    }

    protected override void OnDisabled()
    {
        if (_abilityInstance == null || !_abilityInstance.HasUser(this)) return;
        // Comes before the user is removed, so that the motor's target is worked out once more
        // with a share of 0.
        SetShare(0); // no time left to slow down softly
        _abilityInstance.UnregisterUser(this);
    }

    protected override void Suspend() => ShowStripes(false);
    protected override void Resume() => ShowStripes(true);

    private void ShowStripes(bool show)
    {
        if (_playSpeedStripes) OnSpeedStripes.Raise(show);
    }

    private void Ramp(bool isRising)
    {
        // Two ramps at once would both write the share, and a falling one would still unregister
        // the user of a power just started again.
        _speedRoutine?.Stop();
        _speedRoutine = Run(Steps(isRising));
    }

    private IEnumerator<Wait> Steps(bool isRising)
    {
        for (var timer = 0f; timer < _speedAdjustmentDuration;)
        {
            // The time is added first, so the last step reaches the end of the ramp. With 0.5
            // seconds and frames of 0.125, the share rises through 0.25, 0.5 and 0.75 to 1, or
            // falls through the same values to 0.
            timer += VantorTime.deltaTime;
            var share = timer / _speedAdjustmentDuration;
            SetShare(isRising ? share : 1 - share);
            yield return Wait.NextFrame;
        }
        if (!isRising) _abilityInstance!.UnregisterUser(this);
    }

    private void SetShare(float share)
    {
        _abilityInstance!.SetT(share);
        Motor.UpdateForwardSpeedTarget();
        EventProvider.Game_SpeedChanged.DispatchEvent();
    }
}
