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
        EventProvider.Motor_JumpStarted.AddListener(OnJumpStarted);
        EventProvider.Motor_Landed.AddListener(OnLanded);
        EventProvider.Motor_LaneChangeStarted.AddListener(OnLaneChangeStarted);
        EventProvider.Motor_LaneChangeFinished.AddListener(OnLaneChangeFinished);
    }

    public override void OnDeactivated()
    {
        EventProvider.Motor_JumpStarted.RemoveListener(OnJumpStarted);
        EventProvider.Motor_Landed.RemoveListener(OnLanded);
        EventProvider.Motor_LaneChangeStarted.RemoveListener(OnLaneChangeStarted);
        EventProvider.Motor_LaneChangeFinished.RemoveListener(OnLaneChangeFinished);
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
