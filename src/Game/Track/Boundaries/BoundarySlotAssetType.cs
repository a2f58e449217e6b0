using MAVRO.Track.Blocks;
using MAVRO.Track.Themes;

namespace MAVRO.Track.Boundaries;

/// <summary>What stands along one side of the track: houses, a wall, a fence.</summary>
public sealed class BoundarySlotAssetType : ThemedAssetType
{
    /// <summary>How many cells long one piece is.</summary>
    [Authored] public int CellDepth { get; private set; } = 8;
    [Authored] public SideType Side { get; private set; }

    protected override void OnLoaded()
    {
        if (CellDepth <= 0) throw new InvalidDataException($"{Name} is {CellDepth} cells long: a side filled with it would never be full.");
    }
}
