using MAVRO.Events;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Powers.Effects;

namespace MAVRO.Runner.Hoverboards;

/// <summary>Lets the board answer what its rider does.</summary>
public sealed class HoverboardVisualPowerEffect : CharacterPowerEffect
{
    /// <summary>A softer landing leaves it cold.</summary>
    private const float LandEventTriggerThreshold = -20;

    public override void OnActivated()
    {
        Listen(EventProvider.Motor_JumpStarted, OnJumpStarted);
        Listen(EventProvider.Motor_Landed, OnLanded);
        Listen(EventProvider.Motor_LaneChangeStarted, OnLaneChangeStarted);
        Listen(EventProvider.Motor_LaneChangeFinished, OnLaneChangeFinished);
    }

    private void OnLanded()
    {
        if (Motor.LastImpactVelocity.Y <= LandEventTriggerThreshold) Board?.Land();
    }

    private void OnJumpStarted(JumpEventData _)
    {
        if (Motor.Grounded || !Motor.IsAirJumping) Board?.Jump();
        else Board?.DoubleJump();
    }

    private void OnLaneChangeStarted(int _) => Board?.LaneChangeStarted();
    private void OnLaneChangeFinished() => Board?.LaneChangeFinished();
}
