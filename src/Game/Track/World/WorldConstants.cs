using MAVRO.Base.Geometry;

namespace MAVRO.Track.World;

/// <summary>The grid that the whole track is built on: cells in three lanes, x across, y up, z ahead.</summary>
public static class WorldConstants
{
    /// <summary>The width of a lane.</summary>
    public const float CellWidth = 20;
    public const float CellHeight = 14;
    public const float CellDepth = 11.25f;
    public const float HalfCellDepth = CellDepth / 2;

    /// <summary>The width of all three lanes.</summary>
    public const float TotalWidth = 3 * CellWidth;

    /// <summary>How deep the border pieces of a chunk are, in cells.</summary>
    public const int ChunkBorderCellDepth = 4;

    public static Vector3 CellSize => new(CellWidth, CellHeight, CellDepth);

    /// <summary>-1, 0 and 1 from left to right.</summary>
    public static int GetLanePosition(float worldX) => (int)MathF.Round(worldX / CellWidth);

    public static Vector3 WorldFromCellPosition(Vector3i cell) => WorldFromCellPosition(new Vector3(cell.x, cell.y, cell.z));
    public static Vector3 WorldFromCellPosition(Vector3 cell) => cell * CellSize;

    /// <summary>On the centre line of the track, whatever the lane.</summary>
    public static Vector3 WorldFromCellPositionCentered(Vector3i cell) => WorldFromCellPosition(new Vector3(0, cell.y, cell.z));

    public static Vector3 CellFromWorldPosition(Vector3 p) => p / CellSize;

    public static Vector3i CellFromWorldPositionRounded(Vector3 p)
    {
        var cell = CellFromWorldPosition(p);
        return new((int)MathF.Round(cell.X), (int)MathF.Round(cell.Y), (int)MathF.Round(cell.Z));
    }

    /// <summary>The room of a block: its origin is the middle of its leftmost lane, at the near lower edge.</summary>
    public static CellBounds GetBlockLocalBounds(Vector3i cellDimensions)
    {
        var size = WorldFromCellPosition(cellDimensions);
        return new(size / 2 - new Vector3(CellWidth / 2, 0, 0), size);
    }

    public static CellBounds GetBlockWorldBounds(Vector3 position, Vector3i cellDimensions) => GetBlockLocalBounds(cellDimensions).MovedBy(position);
}
