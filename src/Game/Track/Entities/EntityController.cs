/*
 * Keeps a pooled entity alive by tracking who holds it. Spawn makes the entity hold itself,
 * Despawn lets go of that hold, and the state becomes Despawned only when the last holder is
 * removed. EntityManager calls Setup first, shifts the entity through WorldPosition and takes it
 * back once it is Despawned.
 */
using MAVRO.Base.Components;
using MAVRO.Base.Logging;

namespace MAVRO.Track.Entities;

public enum SpawnStateType { NotSpawned, Spawned, Despawning, Despawned }

/// <summary>A pooled thing that lives as long as anybody holds it.</summary>
public sealed class EntityController : CacheBehavior
{
    private static readonly Quaternion _backwards = Rotation.AboutY(180);

    /// <summary>What it can turn into.</summary>
    [Authored] private EntityType[] _validConversionTypes = [];
    /// <summary>
    /// Keeps duplicates: a holder added twice must be removed twice.
    /// </summary>
    private readonly List<object> _referencingObjects = [];
    private EntityManager? _manager;
    private Vector3 _cachedPosition;

    [Authored] public event Action<EntityController>? OnSpawning;
    [Authored] public event Action<EntityController>? OnSpawned;
    [Authored] public event Action<EntityController>? OnDespawning;
    [Authored] public event Action<EntityController>? OnDespawned;
    [Authored] public event Action<EntityController>? OnEntityTypeChanged;

    public EntityType? EntityType { get; set; }
    public SpawnStateType SpawnState { get; private set; }
    public EntityManager? Manager => _manager;

    /// <summary>As it was set last, whatever has moved the object since.</summary>
    public Vector3 WorldPosition { get => _cachedPosition; set => Transform.Position = _cachedPosition = value; }

    public void Setup(EntityManager manager) => (_manager, SpawnState) = (manager, SpawnStateType.NotSpawned);

    public void Spawn(EntityType? entityType, Vector3 position)
    {
        EntityType = entityType;
        // Listeners already see the new EntityType here, but still the old position, rotation and
        // state.
        OnSpawning.Raise(this);
        WorldPosition = position;
        Transform.Rotation = _backwards;
        SpawnState = SpawnStateType.Spawned;
        AddReferenceObject(this);
        OnSpawned.Raise(this);
    }

    /// <summary>It goes when all others have let go of it too.</summary>
    public void Despawn()
    {
        // The manager calls this on every cleanup while a held entity lies behind, so later calls
        // must not raise OnDespawning again.
        if (SpawnState != SpawnStateType.Spawned) return;
        SpawnState = SpawnStateType.Despawning;
        OnDespawning.Raise(this);
        RemoveReferenceObject(this);
    }

    public void AddReferenceObject(object holder) => _referencingObjects.Add(holder);

    public void RemoveReferenceObject(object holder)
    {
        // An unknown holder changes nothing. With the entity and one other as holders, Despawn
        // leaves the state at Despawning, and only the other's release makes it Despawned.
        if (!_referencingObjects.Remove(holder) || _referencingObjects.Count > 0) return;
        SpawnState = SpawnStateType.Despawned;
        OnDespawned.Raise(this);
    }

    public void ForceDespawnNow()
    {
        // Comes first so that OnDespawning is still raised before the remaining holders are
        // dropped.
        Despawn();
        while (_referencingObjects.Count > 0) RemoveReferenceObject(_referencingObjects[^1]);
    }

    public void ConvertToType(EntityType entityType)
    {
        if (!_validConversionTypes.Contains(entityType))
        {
            EngineLog.Error("Unable to convert into " + entityType);
            return;
        }
        EntityType = entityType;
        OnEntityTypeChanged.Raise(this);
    }
}
