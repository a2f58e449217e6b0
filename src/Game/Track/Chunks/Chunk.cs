/*
 * Holds one piece of track through its repeated use. OnCreated gathers what lies below it once;
 * each use then goes through Prepare, Spawn and Despawn, and each of these raises its event for
 * the renderer and other listeners. Previous and Next link the chunks that are laid: ChunkBuilder
 * sets them, and Unlink clears them before the instance goes back to the pool. The two graphics
 * events come from the renderer's Dressing, which works in steps of its own.
 */
using MAVRO.Base.Chance;
using MAVRO.Base.Components;
using MAVRO.Engine.Physics;
using MAVRO.Track.Blocks;
using MAVRO.Track.Boundaries;
using MAVRO.Track.Randomizers;
using MAVRO.Track.Themes;
using MAVRO.Track.World;

namespace MAVRO.Track.Chunks;

/// <summary>An authored piece of track. One instance is used again and again: placed, spawned when somebody comes near, and taken back.</summary>
public class Chunk : CacheBehavior, IMirrorableCallback
{
    private static readonly Vector3 _parkPosition = new(0, -1000, 0);

    [Authored] protected ChunkInfo _info = new();
    [Authored] protected ChunkBlockRenderer? _chunkBlockRenderer;
    private Chunk? _next;

    public event Action<Chunk>? OnPrepared;
    public event Action<Chunk>? OnSpawned;
    public event Action<Chunk>? OnDespawned;
    public event Action<Chunk>? OnGraphicsSpawnStarted;
    public event Action<Chunk>? OnGraphicsSpawned;
    public event Action? NextChunkAssigned;

    public ChunkInfo Info => _info;
    public ChunkBlockRenderer? BlockRenderer => _chunkBlockRenderer;
    public Chunk? Previous { get; set; }
    /// <summary>
    /// Raises the event at each assignment, also for null or the same chunk.
    /// </summary>
    public Chunk? Next { get => _next; set { _next = value; NextChunkAssigned.Raise(); } }
    public MavroRandom? Random { get; private set; }
    public RunnerCoreThemeAdapter? Theme { get; set; }
    public List<Block> Blocks { get; private set; } = [];
    public List<ChunkRandomizer> Randomizers { get; private set; } = [];
    public List<ChunkAssetPlacer> AssetPlacers { get; private set; } = [];
    public List<Collider> Colliders { get; private set; } = [];
    public float Depth { get; private set; }

    /// <summary>The same for a template, whose instance was never made.</summary>
    public float TemplateDepth => _info.ExitAnchorOffset.z * WorldConstants.CellDepth;

    /// <summary>Where the next chunk starts.</summary>
    public Vector3 ExitAnchorWorldPosition => Transform.LocalPosition + WorldConstants.WorldFromCellPosition(_info.ExitAnchorOffset);

    /// <summary>
    /// The order counts: colliders are gathered last, so that those which blocks or randomizers add
    /// while they are initialized are in the list too.
    /// </summary>
    protected override void OnCreated()
    {
        _chunkBlockRenderer?.Initialize(this);
        Blocks = SceneObject.GetAllBelow<Block>(inactive: true);
        foreach (var block in Blocks) block.Initialize(this);
        Depth = TemplateDepth;
        // Authored streaks are kept. Only when there are none are they made from the slots,
        // because the scenery along the sides is spawned from streaks alone.
        if (_info.BoundaryStreaks.Count == 0) _info.BoundaryStreaks = BoundaryStreaks.Of(_info.BoundarySlots);
        Randomizers = SceneObject.GetAllBelow<ChunkRandomizer>(inactive: true);
        AssetPlacers = SceneObject.GetAllBelow<ChunkAssetPlacer>(inactive: true);
        foreach (var randomizer in Randomizers) randomizer.Initialize();
        Colliders = SceneObject.GetAllBelow<Collider>(inactive: true);
    }

    /// <summary>Called by whoever mirrors the objects below.</summary>
    public virtual void MirrorCallback() => _info.Mirror();

    public virtual void Prepare(MavroRandom random)
    {
        Random = random;
        // All randomizers draw from one generator, so their order in the list decides which
        // numbers each one gets. Listeners of OnPrepared see the finished result.
        foreach (var randomizer in Randomizers) randomizer.ApplyRandomizer(random);
        OnPrepared.Raise(this);
    }

    /// <summary>
    /// The object is made active before its blocks are spawned, and OnSpawned comes last, when all
    /// of them have been.
    /// </summary>
    public virtual void Spawn()
    {
        foreach (var slot in _info.BoundarySlots) Block.MakeInvisibleBoundaryCollider(this, slot.Offset, WorldConstants.ChunkBorderCellDepth, slot.Side);
        SceneObject.Active = true;
        foreach (var block in Blocks) block.Spawn();
        RaiseSpawned();
    }

    /// <summary>
    /// The renderer takes its models off on OnDespawned, so an override that does not raise it
    /// would leave them on the chunk.
    /// </summary>
    public virtual void Despawn()
    {
        SceneObject.Active = false;
        Transform.LocalPosition = _parkPosition;
        RaiseDespawned();
    }

    /// <summary>Leaves its neighbours without a word: it goes back to the pool.</summary>
    internal void Unlink()
    {
        if (_next != null) _next.Previous = null;
        (Previous, _next) = (null, null);
    }

    /// <summary>
    /// The list is filled in OnCreated, so colliders of models spawned later are not reached.
    /// </summary>
    public void DisableColliders()
    {
        foreach (var collider in Colliders) collider.Enabled = false;
    }

    /// <summary>Only of what is there: a randomizer may have left parts out.</summary>
    public void EnableColliders()
    {
        foreach (var collider in Colliders)
            if (collider.SceneObject.ActiveInHierarchy) collider.Enabled = true;
    }

    /// <summary>
    /// An event can be raised only inside the class that declares it. The renderer therefore goes
    /// through these two methods, and overrides of Spawn and Despawn through the protected ones
    /// below.
    /// </summary>
    internal void RaiseGraphicsSpawnStarted() => OnGraphicsSpawnStarted.Raise(this);
    internal void RaiseGraphicsSpawned() => OnGraphicsSpawned.Raise(this);
    protected void RaiseSpawned() => OnSpawned.Raise(this);
    protected void RaiseDespawned() => OnDespawned.Raise(this);
}
