namespace MAVRO.Runner.Motor.States;

/// <summary>A state that remembers a place along the track, and so moves with the world.</summary>
public abstract class PlacedState : MotorState
{
    public abstract void OnWorldRepositioned(float amount);

    /// <summary>So that this frame's move ends there, if nothing is in the way. Across it follows the lane change.</summary>
    protected void HeadFor(float y, float z, float dt)
    {
        var at = Motor.WorldPlacerPosition;
        (Motor.Velocity.Y, Motor.Velocity.Z) = ((y - at.Y) / dt, (z - at.Z) / dt);
    }
}
