/*
 * Spawns the models of a chunk from a pool and gives them back when the chunk is despawned.
 * SpawnBlockAssets hands out a Dressing that spawns nothing until it is stepped; it then calls the
 * private spawn methods here. They all go through SpawnAsset, which records each model in
 * _spawnedAssets for CleanupBlockAssets to return. Lists and Dressings are kept on stacks and used
 * again.
 */
using System.Collections;
using MAVRO.Base.Chance;
using MAVRO.Base.Logging;
using MAVRO.Base.Pools;
using MAVRO.Track.Blocks;
using MAVRO.Track.Boundaries;
using MAVRO.Track.Themes;

namespace MAVRO.Track.Chunks;

/// <summary>Dresses a chunk in the models of the city, a few in each frame, and takes them off again.</summary>
public sealed partial class ChunkBlockRenderer : Component
{
    private readonly List<ThemedAsset> _spawnedAssets = new(40);
    /// <summary>
    /// Two to begin with, since a Dressing borrows two while it works.
    /// </summary>
    private readonly Stack<List<ChunkAssetPlacer>> _listsOfPlacers = new([new(10), new(10)]);
    private readonly Stack<Dressing> _idleDressings = new(1);
    private Chunk _chunk = null!;
    private InstancePool? _blockPool;
    private int _job;

    /// <summary>The kind of scenery, and where it stands in the chunk.</summary>
    public event Action<BoundarySlotAssetType, Vector3>? BoundarySpawned;

    /// <summary>What the section wants along the sides.</summary>
    public ConstraintPair? Constraints { get; set; }

    /// <summary>
    /// To be called once for a chunk: a second call would add another listener to OnDespawned.
    /// </summary>
    public void Initialize(Chunk chunk)
    {
        _chunk = chunk;
        _idleDressings.Push(new(this));
        chunk.SceneObject.ExpectChildren(chunk.SceneObject.Children.Count + chunk.Info.BoundarySlots.Length);
        chunk.OnDespawned += _ => CleanupBlockAssets();
    }

    /// <summary>For the worker queue. It ends early if the chunk is taken back meanwhile.</summary>
    public IEnumerator SpawnBlockAssets(RunnerCoreThemeAdapter theme, InstancePool pool, MavroRandom random)
    {
        // The stack can be empty, because a Dressing that was cut off comes back only at its next
        // MoveNext.
        if (!_idleDressings.TryPop(out var dressing)) dressing = new(this);
        dressing.Prepare(theme, pool, random);
        return dressing;
    }

    /// <summary>
    /// Needs _blockPool, which the first step of a Dressing sets.
    /// </summary>
    public ThemedAsset SpawnAsset(ThemedAsset template, Vector3 localPosition, SceneObject parent)
    {
        var asset = _blockPool!.Spawn(template, parent.Transform)!;
        asset.PlaceAssetAtParent(parent, localPosition);
        _spawnedAssets.Add(asset);
        return asset;
    }

    public void CleanupBlockAssets()
    {
        // Makes a running Dressing stale, so that its next step ends it instead of adding models
        // to a chunk already cleared.
        _job++;
        foreach (var asset in _spawnedAssets)
        {
            asset.NotifyDespawned();
            _blockPool!.Despawn(asset.Transform);
        }
        _spawnedAssets.Clear();
    }

    public List<ChunkAssetPlacer> RequestPlacersList()
    {
        if (!_listsOfPlacers.TryPop(out var list)) return new(10);
        list.Clear();
        return list;
    }

    /// <summary>
    /// The list keeps its contents until it is requested again, and then loses them, so the caller
    /// must not hold on to it.
    /// </summary>
    public void ReleasePlacerList(List<ChunkAssetPlacer> list) => _listsOfPlacers.Push(list);

    private void SpawnBlockModel(Block block, RunnerCoreThemeAdapter theme)
    {
        if (!block.UseBlockModel || !block.SceneObject.ActiveInHierarchy || block.AssetType is not { } type) return;
        if (theme.RequestAssets(type) is not { Count: > 0 } models) return;
        // A negative variant draws from the engine's generator and leaves the sequence of the
        // chunk's own untouched. Others wrap around: variant 5 of 3 models is index 2.
        var index = block.VisualVariant < 0 ? EngineRandomGen.DefaultRandom.Range(0, models.Count) : block.VisualVariant % models.Count;
        SpawnAsset(models[index], Vector3.Zero, block.SceneObject);
    }

    private void SpawnBoundary(BoundarySlotAssetType type, Vector3 position, RunnerCoreThemeAdapter theme, MavroRandom random, List<ChunkAssetPlacer> placers, List<ChunkAssetPlacer> queue)
    {
        if (theme.RequestAssets(type) is not { Count: > 0 } models) return;
        var asset = SpawnAsset(models[random.Range(0, models.Count)], position, _chunk.SceneObject);
        BoundarySpawned?.Invoke(type, position);
        // Randomizers run before the search, so places are looked for in the piece as they left
        // it. placers is only scratch space; what is found goes into queue.
        asset.ApplyRandomizers(random);
        placers.Clear();
        queue.AddRange(asset.SceneObject.GetAllBelow(into: placers));
    }

    private void SpawnPlaced(ChunkAssetPlacer placer, RunnerCoreThemeAdapter theme, MavroRandom random)
    {
        if (theme.RequestAssets(placer.AssetType).Variant(placer.VisualVariant, random) is not { } model)
        {
            // The place stays empty and the alert is skipped, so OnAssetSpawned is raised only
            // after a model was spawned.
            CrashReportWrapper.LogVantorException($"asset is null for asset type {placer.AssetType.Name}");
            return;
        }
        SpawnAsset(model, Vector3.Zero, placer.SceneObject);
        placer.AlertOnAssetSpawned();
    }

    /// <summary>Scenery may hold places for more scenery.</summary>
    private void SpawnNested(ChunkAssetPlacer placer, RunnerCoreThemeAdapter theme, MavroRandom random, List<ChunkAssetPlacer> placers, List<ChunkAssetPlacer> queue)
    {
        if (theme.RequestAssets(placer.AssetType).Variant(placer.VisualVariant, random) is not { } model) return;
        SpawnAsset(model, Vector3.Zero, placer.SceneObject).ApplyRandomizers(random);
        placers.Clear();
        // The search starts at the object of the place itself, so that place can be among the
        // results. Queued again, it would be filled without end.
        foreach (var nested in placer.SceneObject.GetAllBelow(into: placers))
            if (nested != placer) queue.Add(nested);
    }
}
