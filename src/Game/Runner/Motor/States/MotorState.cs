using MAVRO.Runner.Input;

namespace MAVRO.Runner.Motor.States;

/// <summary>What the character is doing. It forms the speed before each move, looks at what was hit, and decides what comes next.</summary>
public abstract class MotorState
{
    /// <summary>Known from <see cref="OnEnter"/> on.</summary>
    protected CharacterMotor Motor { get; set; } = null!;

    /// <summary>Forgets its last use, before the motor takes it for a new one. Not when it only goes on after a teleporter.</summary>
    public virtual void Renew() { }

    /// <param name="prevState">None only for the very first.</param>
    public virtual void OnEnter(MotorState? prevState)
    {
        if (prevState != null) Motor = prevState.Motor;
    }

    public virtual void OnExit(MotorState nextState) { }

    public virtual void OnBeforeMovement() { }

    public virtual void OnCollision(in ImpactFrameState impactFrame)
    {
        foreach (var hit in Motor.Collision.Hits)
            if (!IsCeiling(hit.Normal)) Motor.AdjustVelocityToSurface(hit.Normal);
        if (impactFrame.Bottom) Motor.UpdateLaneChangeSpeedModifier(impactFrame.BottomBlock);
        Motor.CheckSideImpact(impactFrame);
    }

    public virtual void OnAfterMovement(in ImpactFrameState impactState) { }

    /// <summary>True: the gesture is used up. What is refused is offered again in the next frames.</summary>
    public virtual bool ProcessInput(GestureInputType input) => input switch
    {
        GestureInputType.Up => Motor.Jump(),
        GestureInputType.Down => Motor.Dive(),
        GestureInputType.Left => Motor.ChangeLane(-1),
        GestureInputType.Right => Motor.ChangeLane(1),
        _ => false,
    };

    protected static bool IsCeiling(Vector3 normal) => Vector3.DistanceSquared(normal, -Vector3.UnitY) < 1e-10f;
}
