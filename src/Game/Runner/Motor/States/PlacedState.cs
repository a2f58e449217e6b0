namespace MAVRO.Runner.Motor.States;

/// <summary>A state that remembers a place along the track, and so moves with the world.</summary>
public abstract class PlacedState : MotorState
{
    /// <summary>More than the speed of the way: who was held up by something doesn't leap to where it would be.</summary>
    private const float CatchingUp = 1.5f;

    public abstract void OnWorldRepositioned(float amount);

    /// <summary>So that this frame's move ends there, if nothing is in the way. Across it follows the lane change.</summary>
    protected void HeadFor(float y, float z, float speed, float dt)
    {
        var at = Motor.WorldPlacerPosition;
        (Motor.Velocity.Y, Motor.Velocity.Z) = ((y - at.Y) / dt, Math.Clamp((z - at.Z) / dt, 0, speed * CatchingUp));
    }
}
