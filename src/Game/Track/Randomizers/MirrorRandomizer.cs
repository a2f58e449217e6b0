using MAVRO.Base.Chance;
using MAVRO.Base.Logging;
using MAVRO.Track.Chunks;
using MAVRO.Track.World;

namespace MAVRO.Track.Randomizers;

/// <summary>Swaps the left and the right of what stands below it, half of the time: twice as many chunks for the eye.</summary>
public sealed class MirrorRandomizer : ChunkRandomizer
{
    [Authored] private float _mirrorProbability = 0.5f;

    /// <summary>As the nearest one above it does.</summary>
    [Authored] private bool _inheritParentMirroring;
    private readonly List<IMirrorableCallback> _mirrorableCache = new(4);
    private bool _mirrored;

    /// <summary>Where it is, for who has to find it in a chunk.</summary>
    public string NameInChunk
    {
        get
        {
            var name = Name;
            for (var at = SceneObject; at.Parent is { } above && at.Get<Chunk>() is null; at = above) name = $"{above.Name}/{name}";
            return name;
        }
    }

    public override void ApplyRandomizer(MavroRandom random)
    {
        var wanted = _inheritParentMirroring && SceneObject.Parent is { } parent ? InheritFrom(parent) : random.Value <= _mirrorProbability;
        if (wanted == _mirrored) return;
        _mirrored = wanted;
        Tell(SceneObject);
        foreach (var child in SceneObject.Children)
        {
            var width = child.Get<ICellMirrorable>()?.MirrorCellWidth ?? 1;
            Tell(child);
            var at = child.Transform.LocalPosition;
            child.Transform.LocalPosition = at with { X = -at.X - WorldConstants.CellWidth * (width - 1) };
        }
    }

    private bool InheritFrom(SceneObject parent)
    {
        if (parent.GetAbove<MirrorRandomizer>() is { } above) return above._mirrored;
        EngineLog.Warning($"MirrorRandomizer on {NameInChunk} is set to inherit mirroring from parent, but no parent MirrorRandomizer script found! Defaulting to not-mirror");
        return false;
    }

    private void Tell(SceneObject mirrored)
    {
        _mirrorableCache.Clear();
        mirrored.GetAll(_mirrorableCache);
        foreach (var one in _mirrorableCache) one.MirrorCallback();
    }
}
