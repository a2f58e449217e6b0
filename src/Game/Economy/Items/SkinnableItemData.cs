using MAVRO.Economy.Rewards;

namespace MAVRO.Economy.Items;

public interface IItemData
{
    string ItemId { get; }
    RewardType ItemType { get; }
}

/// <summary>Something that comes in several skins: a character with its outfits, a board with its upgrades.</summary>
public interface ISkinnableItemData : IItemData
{
    int SkinCount { get; }
    ISkinData? GetSkinData(int index);
    bool ContainsSkinWithId(string id);
}

public interface ISkinData
{
    string SkinId { get; }

    /// <summary>What one buys to have it.</summary>
    string? SkinProductId { get; }
}

public abstract class SkinnableItemData : ISkinnableItemData
{
    public abstract string ItemId { get; }
    public abstract RewardType ItemType { get; }
    public abstract int SkinCount { get; }

    public abstract ISkinData? GetSkinData(int index);

    /// <param name="id">"item.skin". The item alone stands for whatever skin.</param>
    public bool ContainsSkinWithId(string id)
    {
        var identifier = ItemSkinIdentifier.FromId(id);
        if (!ItemId.Equals(identifier.ItemId, StringComparison.OrdinalIgnoreCase)) return false;
        if (identifier.SkinId == null) return true;
        for (var i = 0; i < SkinCount; i++)
            if (identifier.SkinId.Equals(GetSkinData(i)?.SkinId, StringComparison.OrdinalIgnoreCase)) return true;
        return false;
    }
}
