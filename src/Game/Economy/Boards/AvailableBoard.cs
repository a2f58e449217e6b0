/*
 * Joins the catalogue data of a board with what the player has of it, so that menus can ask one
 * object about skins, products and ownership. Data and State are set from outside, and Initialize
 * must run before GetProduct can find anything, because it fills the table of products. Without a
 * State, questions about ownership answer no and the list of active upgrades is empty.
 */
using MAVRO.Economy.Items;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Sources;

namespace MAVRO.Economy.Boards;

/// <summary>A board as menus show it. Its variations are the board as it comes, "default", and its upgrades.</summary>
public sealed class AvailableBoard : SkinnableItem
{
    private readonly Dictionary<string, ProductData?> _variationProducts = [];

    public required BoardData Data { get; set; }

    /// <summary>What the player has of it. None if nothing.</summary>
    public OwnedBoardEntry? State { get; set; }

    public override string ID => Data.ID;
    public override ISkinnableItemData ItemData => Data;
    public override int SkinCount => Data.SkinCount;
    public override int Priority => Data.Priority;
    public override bool IsOwned => State != null;

    public void Initialize(ProductDataCollection? products)
    {
        // Index 0 is the board itself under "default", so a board with two upgrades gets three
        // entries. A second call overwrites entries of the same skin ids.
        for (var i = 0; i < Data.SkinCount; i++)
            if (Data.GetSkinData(i) is { } skin) _variationProducts[skin.SkinId] = products?.GetProduct(skin.SkinProductId);
    }

    public override string? GetSkinId(int index) => Data.GetSkinData(index)?.SkinId;
    public override bool IsSkinOwned(string? skinId) => skinId == HoverboardConstants.NoUpgrades ? IsOwned : IsUpgradeOwned(skinId);
    /// <summary>
    /// This lookup minds upper and lower case, unlike HasUpgrade.
    /// </summary>
    public override ProductData? GetProduct(string? skinId) => _variationProducts.GetValueOrDefault(string.IsNullOrEmpty(skinId) ? HoverboardConstants.NoUpgrades : skinId);

    public BoardVariationData? GetVariationData(string? variation) =>
        string.IsNullOrEmpty(variation) || variation == HoverboardConstants.NoUpgrades ? Data.DefaultVariation : Data.GetUpgrade(variation)?.Variation;

    public string[] GetActiveUpgrades() => State?.GetActiveUpgrades().ToArray() ?? HoverboardConstants.NoUpgradesList;
    public bool IsUpgradeOwned(string? upgrade) => State?.HasUpgrade(upgrade ?? "") == true;
    public bool IsUpgradeOn(string? upgrade) => State?.IsUpgradeOn(upgrade ?? "") == true;

    public bool HasUpgrade(string? upgrade)
    {
        for (var i = 0; i < SkinCount; i++)
            if (string.Equals(GetSkinId(i), upgrade, StringComparison.OrdinalIgnoreCase)) return true;
        return false;
    }
}
