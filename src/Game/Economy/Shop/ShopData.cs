using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Schedule;
using MAVRO.Economy.Upgrades;

namespace MAVRO.Economy.Shop;

/// <summary>What the shop shows, and where.</summary>
public sealed class ShopData : IReferencedSection
{
    [SerializedAs("valuePacksGroupId"), TypedKeyReference(typeof(ProductGroupData)), Required] public string? ValuePacksGroupId;
    [SerializedAs("groups"), Required] public ProductGroupData[]? Groups;

    // Its two pages.
    [SerializedAs("shopLayout"), Required] public ShopLayoutData[]? ShopLayout;
    [SerializedAs("offersLayout"), Required] public ShopLayoutData[]? OffersLayout;
    [SerializedAs("boosts"), Required] public BoostsData Boosts = new();
    [SerializedAs("freeStuff"), Required] public FreeStuffData FreeStuff = new();

    /// <summary>Copies, to which offers add their products.</summary>
    public Dictionary<string, ProductGroupData> GroupsMap { get; } = [];

    /// <summary>References lead to the groups as they are written, without what offers add.</summary>
    public void RegisterReferences() => TypedKeyReferences.CreateEntry<ProductGroupData>().Register(GetProductGroups);

    /// <summary>Takes away what offers have added.</summary>
    public void CollectGroups()
    {
        GroupsMap.Clear();
        foreach (var group in GetProductGroups()) GroupsMap[group.Id] = group.Clone();
    }

    /// <summary>With what is on offer now.</summary>
    public ProductGroupData? GetProductGroup(string? id) => string.IsNullOrEmpty(id) ? null : GroupsMap.GetValueOrDefault(id);
    public ProductGroupData? GetValuePacksProductsGroup() => GetProductGroup(ValuePacksGroupId);
    public ProductGroupData[] GetProductGroups() => Groups ?? [];
    public ShopLayoutData[] GetShopLayout() => ShopLayout ?? [];
    public ShopLayoutData[] GetOffersLayout() => OffersLayout ?? [];
}

/// <summary>What makes runs easier.</summary>
public sealed class BoostsData
{
    /// <summary>The group of products that last for one run each.</summary>
    [SerializedAs("singleUseGroup"), TypedKeyReference(typeof(ProductGroupData)), Required] public string? SingleUseGroupId;
    [SerializedAs("upgrades"), Required] public UpgradesList[] UpgradesList = [];

    public ProductGroupData? SingleUseGroup => KeyReference<ProductGroupData>.Get(SingleUseGroupId);
}

/// <summary>What the shop gives for nothing.</summary>
public sealed class FreeStuffData
{
    [SerializedAs("weeklyFacebookGiftTimeSlot"), TypedKeyReference(typeof(TimeSlotData)), Required] public string? WeeklyFacebookGiftTimeSlotId;

    /// <summary>Seconds from one free parcel to the next.</summary>
    [SerializedAs("freeLootBoxTime"), MinimumValue(0), Required] public int FreeLootBoxTime;

    /// <summary>How many films may shorten the wait.</summary>
    [SerializedAs("maxAdLootBoxes"), MinimumValue(0), Required] public int MaxAdLootBoxes;

    /// <summary>For who signs in, beside the character.</summary>
    [SerializedAs("additionalfacebookConnectRewards"), Required] public RewardItemData[] AdditionalFacebookConnectRewards = [];

    public TimeSlotData? WeeklyFacebookGiftTimeSlot => KeyReference<TimeSlotData>.Get(WeeklyFacebookGiftTimeSlotId);
}
