using MAVRO.Base.Geometry;
using MAVRO.Track.Blocks;

namespace MAVRO.Track.Boundaries;

/// <summary>Four cells along the edge of a chunk, to be filled with scenery.</summary>
[Authored]
public sealed class ChunkBoundarySlot : IEquatable<ChunkBoundarySlot>
{
    [Authored] public SideType Side { get; set; }
    [Authored] public Vector3i Offset { get; set; }

    /// <summary>Where only one kind of scenery fits.</summary>
    [Authored] public BoundarySlotAssetType? Constraint { get; set; }

    public bool Equals(ChunkBoundarySlot? other) => other != null && (other.Side, other.Offset) == (Side, Offset) && other.Constraint == Constraint;
    public override bool Equals(object? other) => Equals(other as ChunkBoundarySlot);
    public override int GetHashCode() => HashCode.Combine(Side, Offset, Constraint);
}

/// <summary>Slots in a row that are filled together.</summary>
[Authored]
public sealed class BoundarySlotStreak : IEquatable<BoundarySlotStreak>
{
    [Authored] public SideType Side { get; set; }
    [Authored] public Vector3i StartOffset { get; set; }
    [Authored] public BoundarySlotAssetType? Constraint { get; set; }

    /// <summary>In slots.</summary>
    [Authored] public int Length { get; set; }

    public bool Equals(BoundarySlotStreak? other) => other != null && (other.Side, other.StartOffset, other.Length) == (Side, StartOffset, Length) && other.Constraint == Constraint;
    public override bool Equals(object? other) => Equals(other as BoundarySlotStreak);
    public override int GetHashCode() => HashCode.Combine(Side, StartOffset, Length, Constraint);
}
