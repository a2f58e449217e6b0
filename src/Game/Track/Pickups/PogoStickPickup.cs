/*
 * Leaves the pickup lying, with no event and no return to the pool, during flight or headstart; a
 * null motor doesn't count as flying.
 */
using MAVRO.App.Scenes;
using MAVRO.Run.Boosters;
using MAVRO.Runner.Motor;

namespace MAVRO.Track.Pickups;

/// <summary>Stays where it lies while the character flies.</summary>
public sealed class PogoStickPickup : Pickup
{
    public override void PickUp(CharacterMotor? motor)
    {
        if (motor is { IsFlying: true } || SystemProvider.Instance.GetSystem<BoosterSystem>() is { HeadstartActive: true }) return;
        OnPickedUp();
    }
}
