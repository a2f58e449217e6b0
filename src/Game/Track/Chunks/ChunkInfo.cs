using MAVRO.Base.Geometry;
using MAVRO.Track.Blocks;
using MAVRO.Track.Boundaries;

namespace MAVRO.Track.Chunks;

/// <summary>How long a chunk is, and what may stand along its sides. Each instance has its own: mirroring changes it.</summary>
[Authored]
public sealed class ChunkInfo
{
    /// <summary>In cells, from the start of the chunk to that of the next one.</summary>
    [Authored] public Vector3i ExitAnchorOffset { get; set; }
    [Authored] public bool SpawnBoundaryAssets { get; set; } = true;
    [Authored] public ChunkBoundarySlot[] BoundarySlots { get; set; } = [];

    /// <summary>The slots joined together. Worked out if left empty.</summary>
    [Authored] public List<BoundarySlotStreak> BoundaryStreaks { get; set; } = [];

    public void Mirror()
    {
        ExitAnchorOffset = Mirrored(ExitAnchorOffset);
        foreach (var slot in BoundarySlots) (slot.Offset, slot.Side) = (Mirrored(slot.Offset), Other(slot.Side));
        foreach (var streak in BoundaryStreaks) (streak.StartOffset, streak.Side) = (Mirrored(streak.StartOffset), Other(streak.Side));
    }

    private static Vector3i Mirrored(Vector3i cell) => new(-cell.x, cell.y, cell.z);
    private static SideType Other(SideType side) => side == SideType.Left ? SideType.Right : SideType.Left;
}
