namespace MAVRO.Economy.Items;

/// <summary>Names an item in one of its skins.</summary>
public interface IItemSkinIdentifier
{
    string? ItemId { get; }
    string? SkinId { get; }
}
