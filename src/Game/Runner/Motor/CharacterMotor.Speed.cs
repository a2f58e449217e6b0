using MAVRO.Base.Logging;
using MAVRO.Runner.Motor.States;
using MAVRO.Track.Routes;

namespace MAVRO.Runner.Motor;

public sealed partial class CharacterMotor
{
    /// <summary>What running comes up to, at once.</summary>
    public float ForwardSpeedTarget { get => _runStateInfo.ForwardSpeedTarget; set => _runStateInfo.ForwardSpeedTarget = value; }
    public float ElapsedRunTime => _runStateInfo.ElapsedRunTime;

    /// <summary>How many times the first speed of a run.</summary>
    public float SpeedModifier => ForwardSpeedTarget == 0 ? 1 : ForwardSpeedTarget / _config.InitialTargetSpeed;

    /// <summary>Ice or a belt does the running.</summary>
    public bool IsCarried => _currentState is TreadmillingState || Grounded && LastGroundBlock.OrNull()?.Config is { SpeedModifier: > 1 };

    public bool CanAccelerate => IsActive && _config.TargetSpeedAccelerationDuration > 0 && _tutorialSystem is not { IsRunTutorialActive: true };

    public void UpdateForwardSpeedTarget()
    {
        var duration = _config.TargetSpeedAccelerationDuration;
        var share = duration <= 0 ? 0 : Math.Clamp(ElapsedRunTime / duration, 0, 1);
        ForwardSpeedTarget = float.Lerp(_abilities.MinSpeed, _abilities.MaxSpeed, share);
    }

    /// <summary>Moves the run on, or back, by a share of the way to the last speed.</summary>
    public void AdjustSpeedTarget(float offset)
    {
        if (_config.TargetSpeedAccelerationDuration <= 0) return; // the speed never changes
        _runStateInfo.ElapsedRunTime += _config.TargetSpeedAccelerationDuration * offset;
        UpdateForwardSpeedTarget();
    }

    public void AccelerateToTargetSpeed() => Velocity.Z = (LastGroundBlock.OrNull()?.Config?.SpeedModifier ?? 1) * ForwardSpeedTarget;

    /// <summary>Lasts until a state sets the speed anew: on the ground, that is the next frame.</summary>
    public void AddSpeedBoost(float additive, float multiplier) => SetFixedSpeedBoost((Velocity.Z + additive) * multiplier);

    /// <inheritdoc cref="AddSpeedBoost"/>
    public void SetFixedSpeedBoost(float targetSpeed)
    {
        Velocity.Z = MathF.Min(_config.SpeedBoostMaxSpeed, targetSpeed);
        _runStateInfo.SpeedBoostTimer = 0;
    }

    /// <param name="heightAdjustTime">Seconds to climb. Meanwhile it passes through everything.</param>
    public void Fly(float targetHeight, float duration, float flightSpeed, float heightAdjustTime, FlightMode mode)
    {
        var (start, flight) = (WorldPlacerPosition, SwitchState<FlyingState>());
        flight.SetupFlight(start.Z, start.Y, MathF.Max(targetHeight, 0), duration, flightSpeed, heightAdjustTime, mode);
        CanAccelerateForward = true;
        _runStateInfo.JumpCount++;
    }

    /// <param name="duration">Of the whole flight, from its start.</param>
    public void ExtendFlight(float targetHeight, float duration, float flightSpeed)
    {
        if (_currentState is FlyingState flight) flight.ExtendFlight(MathF.Max(targetHeight, 0), duration, flightSpeed);
        else EngineLog.Warning("Trying to extend non-existing flight");
    }
}
