using MAVRO.Events;
using MAVRO.Track.Coins;

namespace MAVRO.Track.Pickups;

public sealed class CoinPickup : Pickup
{
    /// <summary>Moves it when the speed changes, for coins that lie in an arc.</summary>
    [Authored] private CurveItemRepositioner? _curveItemRepositioner;

    public CurveItemRepositioner? CurveItemRepositioner => _curveItemRepositioner;

    protected override void OnPickedUp()
    {
        if (IsCharacterAlive) EventProvider.Audio_CoinPickUp.DispatchEvent(IsInAir);
        base.OnPickedUp();
    }
}
