/*
 * Keeps the laid track as a list of pooled chunks linked by Previous and Next. To add one, call
 * BeginChunkPlacement or BeginChunkInsertPlacement, prepare the chunk, then call
 * FinishChunkPlacement, which moves NextAnchorPosition to the new end; spawning it is up to the
 * caller as well. Chunks leave through DespawnChunk, either one by one behind the observer or all
 * together. Sections are known only from VantorChunk, and any other chunk counts as having none.
 */
using MAVRO.Base.Logging;
using MAVRO.Base.Pools;

namespace MAVRO.Track.Chunks;

/// <summary>Lays chunks end to end, and takes back those that were passed.</summary>
public sealed class ChunkBuilder(InstancePool chunkPool)
{
    public const float DefaultCleanupDistance = 300;

    private const int UsualChunks = 64;

    private readonly SceneObject _chunkParent = MakeParent();

    /// <summary>From near to far.</summary>
    private readonly List<Chunk> _chunks = new(UsualChunks);

    public Vector3 NextAnchorPosition { get; private set; }
    public float CleanupDistance { get; set; } = DefaultCleanupDistance;
    public Chunk? LastChunk => _chunks.Count > 0 ? _chunks[^1] : null;

    public void Prepare(Vector3 startPosition) => NextAnchorPosition = startPosition;

    /// <summary>
    /// Until FinishChunkPlacement is called, the next chunk would start at the same place as this
    /// one.
    /// </summary>
    public Chunk BeginChunkPlacement(Chunk template)
    {
        var chunk = Take(template);
        // Assigning last.Next raises NextChunkAssigned at once, before the new chunk has its
        // position or is in the list, so listeners must not rely on either.
        if (LastChunk is { } last) (last.Next, chunk.Previous) = (chunk, last);
        else chunk.Previous = null;
        chunk.Transform.LocalPosition = NextAnchorPosition;
        _chunks.Add(chunk);
        return chunk;
    }

    /// <summary>Puts a chunk into the track that is laid already, between two sections. All behind it moves on.</summary>
    /// <param name="preferredPosition">In the world. It comes to lie at the first such place behind.</param>
    public Chunk BeginChunkInsertPlacement(Chunk template, float preferredPosition)
    {
        var index = _chunks.Count - 1;
        for (var i = _chunks.Count - 1; i >= 0 && _chunks[i].ExitAnchorWorldPosition.Z >= preferredPosition; i--)
            if (i == 0 || Section(i) != Section(i - 1)) index = i;
        // Also true for an empty track, where index and Count - 1 are both -1.
        if (index >= _chunks.Count - 1) return BeginChunkPlacement(template);

        var chunk = Take(template);
        _chunks.Insert(index + 1, chunk);
        // Goes from near to far, because each chunk starts at the exit of the one before, which
        // has to be in place already.
        for (var i = index + 1; i < _chunks.Count; i++) _chunks[i].Transform.LocalPosition = _chunks[i - 1].ExitAnchorWorldPosition;
        // There is a chunk at index + 2: index lay before the last one, and the insertion moved
        // those after it up. Of 5 chunks with index 2, the new one is 3 and the old 3 is now 4.
        var (before, behind) = (_chunks[index], _chunks[index + 2]);
        (before.Next, chunk.Previous) = (chunk, before);
        (chunk.Next, behind.Previous) = (behind, chunk);
        return chunk;
    }

    /// <summary>After the chunk was prepared, which may have changed its length.</summary>
    public void FinishChunkPlacement() => NextAnchorPosition = LastChunk!.ExitAnchorWorldPosition;

    public void CleanupPassedChunks(float observerZ)
    {
        // With a distance of 300 and the observer at 1000, a chunk ending at 690 goes and one
        // ending at 700 stays. The first that stays ends the loop, which relies on the order of
        // the list.
        while (_chunks.Count > 0 && _chunks[0].Transform.LocalPosition.Z + _chunks[0].Depth < observerZ - CleanupDistance)
        {
            DespawnChunk(_chunks[0]);
            _chunks.RemoveAt(0);
        }
    }

    /// <summary>
    /// NextAnchorPosition stays where it was; Prepare sets a new start.
    /// </summary>
    public void CleanAllChunks()
    {
        foreach (var chunk in _chunks) DespawnChunk(chunk);
        _chunks.Clear();
    }

    /// <summary>
    /// The chunk still knows its neighbours while OnDespawned is raised, and is unlinked before the
    /// pool takes it. Removing it from _chunks is left to the caller, since CleanAllChunks calls
    /// this while it walks the list.
    /// </summary>
    public void DespawnChunk(Chunk chunk)
    {
        chunk.Despawn();
        chunk.Unlink();
        chunkPool.Despawn(chunk.Transform);
    }

    /// <summary>
    /// Both bounds are exclusive: a position exactly on a seam gives null.
    /// </summary>
    public Chunk? FindCurrentChunk(Vector3 position)
    {
        foreach (var chunk in _chunks)
            if (Start(chunk) < position.Z && position.Z < Start(chunk) + chunk.Depth) return chunk;
        return null;
    }

    public Chunk? FindNextChunk(Vector3 position) => _chunks.Find(chunk => position.Z < Start(chunk));
    public Chunk? FindPreviousChunk(Vector3 position) => _chunks.FindLast(chunk => position.Z > Start(chunk) + chunk.Depth);

    /// <summary>Brings all chunks back towards the origin.</summary>
    public void WorldReposition(float amount)
    {
        var back = new Vector3(0, 0, -amount);
        // The anchor has to move with the chunks, or the next one laid would not join the last.
        NextAnchorPosition += back;
        foreach (var chunk in _chunks) chunk.Transform.LocalPosition += back;
    }

    public void PrintSpawnedChunks() => EngineLog.Info("Spawned Chunks:\n" + string.Concat(_chunks.Select(chunk =>
        $"\n[{Start(chunk)}, {chunk.ExitAnchorWorldPosition.Z}] {chunk.Name} ({(chunk as VantorChunk)?.OwningSection?.Name})")));

    public void PrintSpawnedSections()
    {
        var text = "Spawned Sections:\n";
        for (int i = 0, start = 0; i < _chunks.Count; i++)
        {
            // Waits for the last chunk of a run that shares the section at start. Sections A, A, B
            // are printed at i = 1 and i = 2.
            if (i < _chunks.Count - 1 && Section(i + 1) == Section(start)) continue;
            text += $"\n[{Start(_chunks[start])}, {_chunks[i].ExitAnchorWorldPosition.Z}] {(_chunks[i] as VantorChunk)?.OwningSection?.Name}";
            start = i + 1;
        }
        EngineLog.Info(text);
    }

    private static SceneObject MakeParent()
    {
        var parent = new SceneObject("ChunkContainer");
        parent.ExpectChildren(UsualChunks);
        return parent;
    }

    private static float Start(Chunk chunk) => chunk.Transform.LocalPosition.Z;
    private object? Section(int index) => (_chunks[index] as VantorChunk)?.OwningSection;

    private Chunk Take(Chunk template)
    {
        var chunk = chunkPool.Spawn(template)!;
        chunk.SceneObject.SetParent(_chunkParent);
        return chunk;
    }
}
