/*
 * Holds whether a stretch of ground has rails and shadow, and where it lies. Prepare must have run
 * on the neighbours before Refresh, as ChunkTrackHandler reads their HasShadow for it.
 */
using MAVRO.Track.Entities;
using MAVRO.Track.World;

namespace MAVRO.Track.Rails;

/// <summary>The ground of one stretch of a chunk. It is never switched off.</summary>
public class TrackController : VantorEntity, IComparable<TrackController>
{
    /// <summary>In cells.</summary>
    [Authored] private int _cellDepth = 16;

    public bool HasTracks { get; protected set; }
    public bool HasShadow { get; protected set; }
    public float Depth => _cellDepth * WorldConstants.CellDepth;
    public float Position => Transform.LocalPosition.Z;

    public sealed override void Enable() { }
    public sealed override void Disable() { }

    /// <summary>
    /// Sorts by rising local Z; null counts as the lowest float and so comes first.
    /// </summary>
    public virtual int CompareTo(TrackController? other) => Position.CompareTo(other?.Position ?? float.MinValue);
    public virtual void Prepare(bool hasTracks, bool hasShadow) => (HasTracks, HasShadow) = (hasTracks, hasShadow);
    public virtual void Refresh(bool previousHasShadow, bool nextHasShadow) { }
}
