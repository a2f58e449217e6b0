/*
 * Passes jumps, landings and lane changes of the character on to a board's event propagator. Under
 * a power it answers through the board ridden. Set up by itself, it uses its own propagator and
 * follows its component's being enabled and disabled.
 */
using MAVRO.Events;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Powers.Effects;

namespace MAVRO.Runner.Hoverboards;

/// <summary>Lets the board answer what its rider does.</summary>
public sealed class HoverboardVisualPowerEffect : CharacterPowerEffect
{
    /// <summary>A softer landing leaves it cold.</summary>
    private const float LandEventTriggerThreshold = -20;

    /// <summary>Without a power: for a piece of a board, which answers by itself.</summary>
    [Authored] private bool _selfSetup;
    [Authored] private RunHoverboardEventPropagator? _propagator;

    /// <summary>
    /// May be null, and then the events go unanswered.
    /// </summary>
    private RunHoverboardEventPropagator? Answering => _selfSetup ? _propagator : Board;

    public override void OnActivated()
    {
        Listen(EventProvider.Motor_JumpStarted, OnJumpStarted);
        Listen(EventProvider.Motor_Landed, OnLanded);
        Listen(EventProvider.Motor_LaneChangeStarted, OnLaneChangeStarted);
        Listen(EventProvider.Motor_LaneChangeFinished, OnLaneChangeFinished);
    }

    protected override void OnEnabled()
    {
        if (_selfSetup) Activate();
    }

    protected override void OnDisabled()
    {
        if (_selfSetup) Deactivate();
    }

    private void OnLanded()
    {
        // Falling speeds are negative: a landing at -25 is answered, one at -10 is not.
        if (Motor.LastImpactVelocity.Y <= LandEventTriggerThreshold) Answering?.Land();
    }

    private void OnJumpStarted(JumpEventData _)
    {
        // Only a jump that begins off the ground and counts as an air jump is a double jump.
        if (Motor.Grounded || !Motor.IsAirJumping) Answering?.Jump();
        else Answering?.DoubleJump();
    }

    private void OnLaneChangeStarted(int _) => Answering?.LaneChangeStarted();
    private void OnLaneChangeFinished() => Answering?.LaneChangeFinished();
}
