using MAVRO.Events;
using MAVRO.Runner.Motor.States;

namespace MAVRO.Runner.Motor;

public sealed partial class CharacterMotor
{
    /// <summary>Jumps since the last landing.</summary>
    public int JumpCount => _runStateInfo.JumpCount;
    public bool IsAirJumping => JumpCount > 0;
    public bool JumpDisallowed { get => _runStateInfo.DisallowJump; set => _runStateInfo.DisallowJump = value; }
    public bool HasMultiJumpsRemaining => _abilities.JumpLimit is > 1 and var limit && JumpCount < limit;

    public bool CanJump => !JumpDisallowed && (CanJumpOff || HasMultiJumpsRemaining);

    /// <summary>Not out of the throw of a pad: the jump would fall short of what that leads over.</summary>
    private bool CanJumpOff => _currentState is not DeterministicJumpingState && (Grounded || IsInForgivingJumpTimebox) && JumpCount == 0;

    /// <summary>The player wants to jump. True: the wish was taken, though after a frontal hit it only gets the runner going again.</summary>
    public bool Jump()
    {
        var isTaken = CanJump;
        if (isTaken && CanAccelerateForward)
        {
            var height = JumpCount == 0 ? _abilities.JumpHeight : _abilities.AirJumpHeight;
            if (_abilities.JumpCurveOverride is { } curve) ForceCustomJump(height, curve, incrementJumpCounter: false);
            else ForceRelativeJump(height);
            _runStateInfo.JumpCount++;
        }
        CanAccelerateForward = true;
        return isTaken;
    }

    /// <summary>An ordinary jump, so high above where it starts.</summary>
    public void ForceRelativeJump(float height)
    {
        SwitchState<JumpingState>();
        Velocity.Y = JumpUtils.InitialJumpVelocity(height, _abilities.Gravity);
        EventProvider.Motor_JumpStarted.DispatchEvent(new(IsUserTriggeredJump: true));
    }

    /// <summary>A jump along a curve, as long as an ordinary one takes to its top.</summary>
    public void ForceCustomJump(float height, KeyCurve curve, bool incrementJumpCounter)
    {
        var distance = JumpUtils.JumpApexTime(height, _config.Gravity) * ForwardSpeedTarget;
        var settings = new CustomJumpSettings(curve, ForwardSpeedTarget, height, distance, ApexTime: 0.5f, IsUserTriggeredJump: true);
        ForceCustomJump(WorldPlacerPosition.Z, WorldPlacerPosition.Y, settings, incrementJumpCounter);
    }

    public void ForceCustomJump(float startZ, float startY, CustomJumpSettings settings, bool incrementJumpCounter)
    {
        SwitchState<CustomJumpingState>().SetupJump(startZ, startY, settings with { Height = MathF.Max(settings.Height, 0) });
        EventProvider.Motor_JumpStarted.DispatchEvent(new(settings.IsUserTriggeredJump));
        if (incrementJumpCounter) _runStateInfo.JumpCount++;
        CanAccelerateForward = true;
    }

    /// <summary>A jump that always takes the same way, however the character came to its start.</summary>
    public void ForceJumpTo(float startZ, float startY, float height, float speed)
    {
        SwitchState<DeterministicJumpingState>().SetupJump(startZ, startY, MathF.Max(height, 0), speed);
        _runStateInfo.TimeSinceGroundedLast = _config.GroundedTimeExtensionForForgivingJumps; // it slipped off no edge
        EventProvider.Motor_JumpStarted.DispatchEvent(new(IsUserTriggeredJump: true));
        CanAccelerateForward = true;
    }

    public void ResetJumpCount() => _runStateInfo.JumpCount = 0;

    /// <summary>The player wants to go down: a roll on the ground, a fast fall in the air.</summary>
    public bool Dive()
    {
        CanAccelerateForward = true;
        if (Grounded)
        {
            ResetJumpCount(); // one that never left the ground doesn't count
            SwitchState<RollingState>();
            return true;
        }
        Velocity.Y = _abilities.DiveSpeed;
        SwitchState<DivingState>();
        return true;
    }
}
