/*
 * Fills the pools for a route, then lays it in small steps. TrackLaying calls PlaceMore until that
 * returns false, then SpawnNearest while ShouldSpawnMore holds. The two halves share
 * _chunkSpawnQueue: Place fills it and SpawnNearest takes from its end. PlaceMore chooses a
 * section in one step and places its chunks in later ones, with _isSectionDue carrying the choice
 * over.
 */
using System.Collections;
using MAVRO.Base.Logging;
using MAVRO.Base.Pools;
using MAVRO.Base.Work;
using MAVRO.Track.Boundaries;
using MAVRO.Track.Chunks;
using MAVRO.Track.Themes;

namespace MAVRO.Track.Routes;

/// <summary>The long work, for the worker queue.</summary>
public sealed partial class MainRouteGenerationSystem
{
    private const float ReserveDelay = 0.75f;

    private static readonly ConstraintPair _noConstraints = new();

    private IEnumerator PreloadPools(List<Chunk> templates)
    {
        Preload(templates, times: 1);
        while (PoolRegistry.Working) yield return WorkerQueue.NextFrame;
        // The list is copied because the reserve reads it only after its delay, when the caller
        // may have changed it.
        WorkerQueue.Instance!.Run(PreloadReserve([.. templates], _themeConfig));
    }

    /// <summary>Chance may want the same chunk twice, or one house many times. Nobody waits for these: they are made when the scene is shown.</summary>
    private IEnumerator<Wait> PreloadReserve(List<Chunk> templates, ThemeConfig? theme)
    {
        yield return Wait.RealSeconds(ReserveDelay);
        if (_themeConfig == theme && Context.BlockPool.IsAlive()) Preload(templates, times: 2);
    }

    private void Preload(List<Chunk> templates, int times)
    {
        foreach (var template in templates) Context.ChunkPool.CreateAndSetPreloadAmount(template.Transform, times);
        _currentThemeAdapter!.SetBlockPreloadAmounts(Context.BlockPool, times);
        // Each transition asset gets an amount of two in the first round and four in the reserve.
        foreach (var transition in _themeConfig?.Boundaries?.TransitionInfo ?? [])
            if (transition.AssetType is { } asset) Context.BlockPool.CreateAndSetPreloadAmount(asset.Transform, 2 * times);
        PoolRegistry.BeginBalancing(null);
    }

    /// <summary>One chunk, or the section that the next ones come from. False: enough lies ahead.</summary>
    private bool PlaceMore()
    {
        // A section just chosen gets its first chunk even if ShouldPlaceMore has turned false.
        if (!_isSectionDue && !ShouldPlaceMore) return false;
        if (_isSectionDue || _currentSection.Iterator is { HasNextChunk: true })
        {
            _isSectionDue = false;
            if (_currentSection.Iterator!.GetNextChunkTemplate(Context.Random!) is { } template) Place(template);
            else EngineLog.Error($"RouteGenerator: Section {_currentSection.Config.Name} returned null chunk");
            return true;
        }
        var distance = (int)(Context.ChunkBuilder.NextAnchorPosition.Z - StartPos.Z);
        if (_scheduler!.GetNextSection(distance, Context.Random!, _templates, out _currentSectionRequestedZ) is not { } section) return false;
        _currentSection = section.MakeInstance(Context.Random!);
        _isSectionDue = true;
        return true;
    }

    private void Place(Chunk template)
    {
        var builder = Context.ChunkBuilder;
        // Above zero, the section has a place of its own, counted from StartPos. Requested at 300
        // with a first chunk 90 deep, its second is inserted at 390.
        var isInserted = _currentSectionRequestedZ > 0;
        var chunk = (VantorChunk)(isInserted
            ? builder.BeginChunkInsertPlacement(template, _currentSectionRequestedZ + StartPos.Z)
            : builder.BeginChunkPlacement(template));
        if (isInserted) _currentSectionRequestedZ += chunk.Depth; // the next one of the section comes right behind

        chunk.BlockRenderer!.Constraints = (_currentSection.Config.GetConstraints(Context.Random!) ?? _noConstraints).With(_routeConstraints);
        chunk.Theme = _currentThemeAdapter;
        chunk.Prepare(Context.Random!, _themeConfig!, _currentSection.Config);
        chunk.DisableColliders();
        // Insertion gives the chunk before a new neighbour, so the end of that one is refreshed
        // along with the new chunk's tracks.
        if (isInserted)
        {
            (chunk.Previous as VantorChunk)?.RefreshFinalTrack();
            chunk.RefreshTracks();
        }
        builder.FinishChunkPlacement();
        _chunkSpawnQueue.Add(chunk);
        // An inserted chunk may lie nearer than those already queued, so each addition is sorted
        // in; the nearest must end up last.
        _chunkSpawnQueue.Sort();
    }

    /// <summary>
    /// Needs a filled queue, as [^1] throws on an empty one. Colliders, off since Place, come back
    /// here.
    /// </summary>
    private void SpawnNearest()
    {
        var chunk = _chunkSpawnQueue[^1];
        _chunkSpawnQueue.RemoveAt(_chunkSpawnQueue.Count - 1);
        chunk.Spawn();
        chunk.EnableColliders();
        WorkerQueue.Instance!.Enqueue(chunk.BlockRenderer!.SpawnBlockAssets(_currentThemeAdapter!, Context.BlockPool, Context.Random!));
    }

    /// <summary>First all places, then what is on those near by.</summary>
    private sealed class TrackLaying(MainRouteGenerationSystem route) : RepeatedWork
    {
        private bool _isPlaced;

        public override bool MoveNext()
        {
            _isPlaced = _isPlaced || !route.PlaceMore();
            if (!_isPlaced) return true;
            // With nothing left to spawn this turns false, which ends the round and makes the next
            // one begin with placing.
            if (_isPlaced = route.ShouldSpawnMore) route.SpawnNearest();
            return _isPlaced;
        }
    }
}
