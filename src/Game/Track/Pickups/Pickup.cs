using MAVRO.Base.Logging;
using MAVRO.Base.Pools;
using MAVRO.Events;
using MAVRO.Events.Variables;
using MAVRO.Runner.Motor;

namespace MAVRO.Track.Pickups;

/// <summary>Something that lies on the track for the character to take. It tells so and goes back to its pool.</summary>
public class Pickup : Component
{
    [Authored] private EventId _eventId;

    /// <summary>The whole thing, as it goes back to its pool.</summary>
    [Authored] private Transform? _pickupRootTransform;
    [Authored] private PickupRotator? _rotator;
    private GlobalBool? _isAlive;

    public PickupRotator? Rotator => _rotator;

    /// <summary>It hangs where one must jump or fly.</summary>
    public bool IsInAir { get; set; }

    protected bool IsCharacterAlive => _isAlive.TryGetValue();

    public virtual void PickUp(CharacterMotor? motor) => OnPickedUp();

    public void Despawn()
    {
        if (_pickupRootTransform.IsAlive()) PoolRegistry.Despawn(_pickupRootTransform);
        else EngineLog.Warning($"Pickup [{Name}] does not have a root transform defined. Can't despawn properly!");
    }

    protected override void OnCreated() => _isAlive = VariableProvider.Instance.GetBool(BoolVariableId.IsAlive);

    /// <summary>The dead take things away, but gain nothing.</summary>
    protected virtual void OnPickedUp()
    {
        if (IsCharacterAlive && _eventId != EventId.None) EventProvider.Instance.TryDispatchEvent(_eventId);
        Despawn();
    }
}
