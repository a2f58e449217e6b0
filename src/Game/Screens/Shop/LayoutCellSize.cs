namespace MAVRO.Screens.Shop;

/// <summary>How many cells a card takes in a grid.</summary>
[Authored]
public sealed record LayoutCellSize
{
    public static readonly LayoutCellSize Size3x1 = new() { SizeX = 3 }, Size1x1 = new();

    public uint SizeX { get; init; } = 1;
    public uint SizeY { get; init; } = 1;
}
