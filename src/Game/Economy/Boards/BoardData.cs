/*
 * Holds what the game data says of one board: its own variation, its upgrades with a variation
 * each, and the ids of the products that unlock them. BoardData acts as its own skin at index 0
 * and hands out upgrades from index 1 on, so one loop up to SkinCount covers both. A missing list
 * of upgrades counts as empty, and lookups that find nothing give null.
 */
using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Items;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Runner.Hoverboards;

namespace MAVRO.Economy.Boards;

/// <summary>A board. Its first skin is the board itself, the others are its upgrades.</summary>
public sealed class BoardData : SkinnableItemData, IJsonKey, ISkinData
{
    [JsonKey, SerializedAs("id")] public string ID = "";
    [SerializedAs("upgrades")] public BoardUpgradeData[]? Upgrades;

    /// <summary>The board without upgrades.</summary>
    [SerializedAs("defaultVariation")] public BoardVariationData? DefaultVariation;
    [SerializedAs("showDescriptionLabel")] public bool ShowDescriptionLabel;

    /// <summary>Higher ones stand first in lists.</summary>
    [SerializedAs("priority")] public int Priority;

    public string JsonKey => ID;
    public override string ItemId => ID;
    public override RewardType ItemType => RewardType.Hoverboard;
    public override int SkinCount => GetUpgradeCount() + 1;
    public string? UnlockProduct => DefaultVariation?.UnlockProduct;
    /// <summary>
    /// Reached only through ISkinData, which is what GetSkinData returns. So skin 0 calls itself
    /// "default", while ID stays the id of the board.
    /// </summary>
    string ISkinData.SkinId => HoverboardConstants.NoUpgrades;
    string? ISkinData.SkinProductId => UnlockProduct;

    /// <summary>For trying out a board that has no game data yet.</summary>
    public static BoardData CreateBoardDataFromID(string id, IReadOnlyList<string> variations, int priority) => new()
    {
        ID = id,
        Priority = priority,
        ShowDescriptionLabel = true,
        DefaultVariation = MakeVariation(id, HoverboardConstants.NoUpgrades),
        Upgrades = [.. variations.Select(variation => new BoardUpgradeData { ID = variation, Variation = MakeVariation(id, variation) })]
    };

    /// <summary>
    /// Skin indexes run one ahead of upgrade indexes. With two upgrades, 0 is the board, 1 and 2
    /// are Upgrades[0] and Upgrades[1], and 3 gives null.
    /// </summary>
    public override ISkinData? GetSkinData(int index) => index == 0 ? this : GetUpgrade(index - 1);

    /// <summary>
    /// Case is ignored and the first match wins. Blank ids give null without a search.
    /// </summary>
    public BoardUpgradeData? GetUpgrade(string? id) =>
        string.IsNullOrWhiteSpace(id) ? null : Array.Find(Upgrades ?? [], upgrade => upgrade.ID.Equals(id, StringComparison.InvariantCultureIgnoreCase));

    public BoardUpgradeData? GetUpgrade(int index) => index >= 0 && index < GetUpgradeCount() ? Upgrades![index] : null;
    public string[] GetAllUpgradeIds() => Upgrades?.Select(upgrade => upgrade.ID).ToArray() ?? [];
    public int GetUpgradeCount() => Upgrades?.Length ?? 0;

    /// <summary>
    /// Board "a" with variation "b" gets the product "a_b" and the reference "a.b".
    /// </summary>
    private static BoardVariationData MakeVariation(string board, string variation) => new() { UnlockProduct = $"{board}_{variation}", ReferenceId = $"{board}.{variation}" };
}

public sealed class BoardUpgradeData : ISkinData
{
    [SerializedAs("id")] public string ID = "";
    [SerializedAs("variation")] public BoardVariationData? Variation;

    public string SkinId => ID;
    public string? SkinProductId => Variation?.UnlockProduct;
}

/// <summary>How a board looks, and what it can do.</summary>
public sealed class BoardVariationData
{
    [SerializedAs("powerType"), EnumAsString] public HoverboardPowerType PowerType;
    [SerializedAs("unlockProduct"), TypedKeyReference(typeof(ProductData))] public string? UnlockProduct;

    /// <summary>Written "board.upgrade".</summary>
    [SerializedAs("referenceId")] public string? ReferenceId;
    [SerializedAs("overrideIcon")] public string? OverrideIcon;
    [SerializedAs("iconForeground")] public string? IconForegroundColor;
    [SerializedAs("iconBackground")] public string? IconBackgroundColor;
    [SerializedAs("name")] public string? Name;
    [SerializedAs("customPowerEffect")] public string? CustomPowerEffectId;

    /// <summary>
    /// One of the three is enough: a variation that changes only its background colour counts too.
    /// </summary>
    public bool HasIconVisualOverride => !string.IsNullOrEmpty(OverrideIcon) || !string.IsNullOrEmpty(IconForegroundColor) || !string.IsNullOrEmpty(IconBackgroundColor);
}

public static class HoverboardConstants
{
    /// <summary>Stands for the board itself among its upgrades.</summary>
    public const string NoUpgrades = "default";
    /// <summary>
    /// An array of length zero has no element to overwrite, so one instance can be handed to
    /// everybody.
    /// </summary>
    public static readonly string[] NoUpgradesList = [];
}
