using System.Collections;
using MAVRO.Core.Logging;
using MAVRO.Foundation.Pools;
using MAVRO.Foundation.Work;
using MAVRO.Track.Boundaries;
using MAVRO.Track.Chunks;

namespace MAVRO.Track.Routes;

/// <summary>The long work, for the worker queue.</summary>
public sealed partial class MainRouteGenerationSystem
{
    private static readonly ConstraintPair _noConstraints = new();

    private IEnumerator PreloadPools(List<Chunk> templates)
    {
        foreach (var template in templates) Context.ChunkPool.CreateAndSetPreloadAmount(template.Transform, 1);
        _currentThemeAdapter!.SetBlockPreloadAmounts(Context.BlockPool);
        PoolRegistry.BeginBalancing(null);
        while (PoolRegistry.Working) yield return null;
    }

    private IEnumerator LayTrack()
    {
        var helper = new List<Chunk>(20);
        while (ShouldPlaceMore)
        {
            if (_currentSection.Iterator is not { HasNextChunk: true })
            {
                var distance = (int)(Context.ChunkBuilder.NextAnchorPosition.Z - StartPos.Z);
                if (_scheduler!.GetNextSection(distance, Context.Random!, helper, out _currentSectionRequestedZ) is not { } section) break;
                _currentSection = section.MakeInstance(Context.Random!);
                yield return null;
            }
            if (_currentSection.Iterator!.GetNextChunkTemplate(Context.Random!) is { } template) Place(template);
            else EngineLog.Error($"RouteGenerator: Section {_currentSection.Config.Name} returned null chunk");
            yield return null;
        }
        while (ShouldSpawnMore)
        {
            SpawnNearest();
            yield return null;
        }
    }

    private void Place(Chunk template)
    {
        var builder = Context.ChunkBuilder;
        var isInserted = _currentSectionRequestedZ > 0;
        var chunk = (VantorChunk)(isInserted ? builder.BeginChunkInsertPlacement(template, _currentSectionRequestedZ + StartPos.Z) : builder.BeginChunkPlacement(template));
        if (isInserted) _currentSectionRequestedZ += chunk.Depth; // the next one of the section comes right behind

        chunk.BlockRenderer!.Constraints = (_currentSection.Config.GetConstraints(Context.Random!) ?? _noConstraints).With(_routeConstraints);
        chunk.Theme = _currentThemeAdapter;
        chunk.Prepare(Context.Random!, _themeConfig!, _currentSection.Config);
        chunk.DisableColliders();
        if (isInserted)
        {
            (chunk.Previous as VantorChunk)?.RefreshFinalTrack();
            chunk.RefreshTracks();
        }
        builder.FinishChunkPlacement();
        _chunkSpawnQueue.Add(chunk);
        _chunkSpawnQueue.Sort();
    }

    private void SpawnNearest()
    {
        var chunk = _chunkSpawnQueue[^1];
        _chunkSpawnQueue.RemoveAt(_chunkSpawnQueue.Count - 1);
        chunk.Spawn();
        chunk.EnableColliders();
        WorkerQueue.Instance!.Enqueue(chunk.BlockRenderer!.SpawnBlockAssets(_currentThemeAdapter!, Context.BlockPool, Context.Random!));
    }
}
