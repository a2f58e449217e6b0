/*
 * Changes the speed of a run through a movement ability, whose effect is set by a share from 0 to
 * 1. OnInitialize must read the settings before GetAbilities builds the ability, sets its first
 * share and, if there is a ramp time, starts the tween that raises it. Disable ends the tween and
 * drops the ability.
 */
using MAVRO.Base.Json;
using MAVRO.Engine.Tweens;
using MAVRO.Runner.Abilities;

namespace MAVRO.Track.Mutators;

/// <summary>Adds to the first and the last speed of a run.</summary>
public sealed class SpeedMutator : AbilityMutator
{
    private float _minSpeed, _maxSpeed, _rampUpTime, _share;
    private MovementAbilityInstance? _speedAbility;
    private Tween? _tween;

    public override MutatorKind Kind => MutatorKind.Speed;

    public override void Disable()
    {
        // Killed first, so that no later step of the tween sets a share once the mutator is off.
        _tween?.Kill();
        (_tween, _speedAbility) = (null, null);
        base.Disable();
    }

    protected override void OnInitialize(JsonDict settings) =>
        (_minSpeed, _maxSpeed, _rampUpTime) = (settings.GetFloat("minSpeed"), settings.GetFloat("maxSpeed"), settings.GetFloat("rampUpTime"));

    protected override ICharacterAbility[] GetAbilities()
    {
        _speedAbility = new(Unless0(_minSpeed), Unless0(_maxSpeed), new(), new(), $"mutator_speed_change{InstanceId}");
        SetShare(_rampUpTime > 0 ? 0 : 1);
        // A rampUpTime of 5 takes the share from 0 to 1 over 5; with 0 or less it is 1 from the
        // start and no tween runs.
        if (_rampUpTime > 0) _tween = Tween.To(this, static m => m._share, static (m, share) => m.SetShare(share), 1, _rampUpTime);
        return [_speedAbility];
    }

    private void SetShare(float share)
    {
        _share = share;
        _speedAbility?.SetT(share);
    }
}
