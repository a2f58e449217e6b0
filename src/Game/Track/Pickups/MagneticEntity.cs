/*
 * Holds whether an entity is being drawn and to where, while MagnetSystem does the moving.
 * Magnetize sets both and signs up with the system. When the entity spawns again the flag is
 * cleared, and the system drops it at its next update.
 */
using MAVRO.Track.Entities;

namespace MAVRO.Track.Pickups;

/// <summary>Lets a counted entity move to whoever draws it.</summary>
public sealed class MagneticEntity : Component
{
    [Authored] private MagnetSystem _magnetSystem;

    [Authored] public event Action? OnMagnetized;

    public EntityController? Entity { get; private set; }
    public Transform? Target { get; private set; }
    public bool IsMagnetized { get; private set; }

    public void Magnetize(Transform target)
    {
        OnMagnetized.Raise();
        (IsMagnetized, Target) = (true, target);
        // Comes after the flag and target are set, since the system throws out entries that lack
        // them.
        _magnetSystem.AddMagneticEntity(this);
    }

    protected override void OnCreated()
    {
        Entity = SceneObject.Get<EntityController>();
        if (Entity != null) Entity.OnSpawned += HandleSpawned;
    }

    protected override void OnDestroyed()
    {
        if (Entity != null) Entity.OnSpawned -= HandleSpawned;
    }

    private void HandleSpawned(EntityController _) => IsMagnetized = false;
}
