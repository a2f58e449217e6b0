using MAVRO.Track.Blocks;

namespace MAVRO.Track.Boundaries;

/// <summary>Which scenery has to stand on the left of the track, and which on the right.</summary>
[Authored]
public sealed class ConstraintPair
{
    [Authored] public BoundarySlotAssetType? Left { get; set; }
    [Authored] public BoundarySlotAssetType? Right { get; set; }

    public BoundarySlotAssetType? GetConstraint(SideType side) => side == SideType.Right ? Right : Left;

    /// <summary>This pair with the sides that another one names in the place of its own.</summary>
    public ConstraintPair With(ConstraintPair forced) => forced is { Left: null, Right: null } ? this : new() { Left = forced.Left ?? Left, Right = forced.Right ?? Right };

    public override string ToString() => $"ConstraintPair: L: {Left} - R: {Right}";
}
