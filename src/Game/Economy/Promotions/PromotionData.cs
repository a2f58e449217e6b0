using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Base.Logging;
using MAVRO.Challenges.Data;
using MAVRO.Economy.Conditions;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.LiveEvents;

namespace MAVRO.Economy.Promotions;

/// <summary>How a promotion chooses among what it has.</summary>
public enum PromotionType
{
    /// <summary>Offers all that it has.</summary>
    Default,

    /// <summary>One after the other, each time that it comes.</summary>
    Recurring,
    RandomNotOwned, RandomNotOwnedNested, RandomNotOnSale, AllNested
}

/// <summary>An offer that comes and goes: what is in it, and how it looks in each place. When it comes says <see cref="ScheduledPromotionData"/>.</summary>
public sealed class PromotionData : IJsonKey
{
    [JsonKey, SerializedAs("id")] public string ID = "";
    [SerializedAs("showTimer")] public bool ShowTimer = true;

    /// <summary>Where there is room for one, the highest is shown.</summary>
    [SerializedAs("priority"), IgnoreIfDefault] public int Priority;
    [SerializedAs("advertisedAddedValueAmount"), IgnoreIfDefault] public int AdvertisedAddedValueAmount;
    [SerializedAs("linkedEvent"), IgnoreIfDefault, TypedKeyReference(typeof(LiveEventData))] public string? LinkedEventId;

    /// <summary>Where <see cref="CallToActionType.OpenChallenge"/> leads.</summary>
    [SerializedAs("linkedChallenge"), IgnoreIfDefault, TypedKeyReference(typeof(ChallengeData))] public string? LinkedChallengeId;
    [SerializedAs("type"), EnumAsString, IgnoreIfDefault] public PromotionType PromotionType;
    [SerializedAs("productSales"), ArrayMinItems(1)] public SalesData[]? ProductSales;
    [SerializedAs("meMenu"), IgnoreIfDefault] public MeMenuPromotionDisplayData? MeMenuPromotionDisplayData;
    [SerializedAs("homeButton"), IgnoreIfDefault] public HomeButtonPromotionDisplayData? HomeButtonPromotionDisplayData;
    [SerializedAs("popup"), IgnoreIfDefault] public PopupPromotionDisplayData? PopupPromotionDisplayData;
    [SerializedAs("shopWidgets"), IgnoreIfDefault] public List<ShopPromotionDisplayData>? ShopPromotionDisplayData;
    [SerializedAs("endRunBanner"), IgnoreIfDefault] public EndRunBannerDisplayData? EndRunBannerDisplayData;
    [SerializedAs("sharedDisplay"), IgnoreIfDefault] public SharedPromotionDisplayData? CommonDisplayData;
    [SerializedAs("requirements")] public RequirementsCollection? Requirements;

    private List<BasePromotionDisplayData>? _allDisplays;

    /// <summary>What it offers now. None before it has been on offer.</summary>
    public List<ProductData>? ProductsData { get; set; }
    public string JsonKey => ID;

    /// <summary>None if it doesn't show itself there.</summary>
    public BasePromotionDisplayData? GetDisplayOfType(DisplayInfoType type) => GatherAllPromotionDisplays().Find(display => display.DisplayInfoType == type);
    public ShopPromotionDisplayData? GetShopDisplayDataBySubtype(PromotionShopWidgetType type) => ShopPromotionDisplayData?.Find(display => display.SubType == type);

    public List<BasePromotionDisplayData> GatherAllPromotionDisplays()
    {
        if (_allDisplays != null) return _allDisplays;
        BasePromotionDisplayData?[] all =
        [
            MeMenuPromotionDisplayData, HomeButtonPromotionDisplayData, PopupPromotionDisplayData, .. ShopPromotionDisplayData ?? [], EndRunBannerDisplayData
        ];
        return _allDisplays = [.. all.OfType<BasePromotionDisplayData>()];
    }

    /// <summary>Gives each place its words and colours.</summary>
    public void ApplyDisplaysOverride()
    {
        if (CommonDisplayData == null) return;
        foreach (var display in GatherAllPromotionDisplays()) display.SharedDisplayData ??= CommonDisplayData.With(display.Overrider);
    }

    /// <summary>Looks like the other one from now on.</summary>
    public void ImportVisuals(PromotionData other)
    {
        CommonDisplayData = other.CommonDisplayData;
        MeMenuPromotionDisplayData = other.MeMenuPromotionDisplayData;
        HomeButtonPromotionDisplayData = other.HomeButtonPromotionDisplayData;
        PopupPromotionDisplayData = other.PopupPromotionDisplayData;
        ShopPromotionDisplayData = other.ShopPromotionDisplayData;
        EndRunBannerDisplayData = other.EndRunBannerDisplayData;
        _allDisplays = null;
        ApplyDisplaysOverride();
    }

    /// <summary>How often each player may buy it here. 0: as often as they like.</summary>
    public int GetPurchaseCapForProduct(ProductData product) => Array.Find(ProductSales ?? [], product.MatchesSale)?.PurchaseCap ?? 0;
    public SalesData? FindSalesFromProductId(string? id) => Array.Find(ProductSales ?? [], sale => sale.ProductID == id);

    /// <param name="product">One that was offered earlier.</param>
    public SalesData? FindSalesFromResolvedProduct(ResolvedPromotionProduct product) => Array.Find(ProductSales ?? [], product.MatchesSale);

    /// <summary>None if it offers anything but one bundle.</summary>
    public List<RewardItemData>? GetConsumablesFromPromoBundle() => ProductsData is [var bundle] ? bundle.GetConsumablesInBundle() : null;

    /// <summary>One bundle with things to keep and things to use up.</summary>
    public bool HasMixedContent()
    {
        if (ProductSales is not { Length: > 0 } || ProductsData is not [{ ProductType: ProductType.Bundle } bundle]) return false;
        if (bundle.Items.Count > 0) return bundle.Items.Exists(item => item.IsConsumable) && bundle.ContainsNonConsumable;
        AppLegacyLoggers.Instance.Meta.Warning("The products of the bundle are not set! Or the bundle just contains one item, we don't need a bundle fot a single item!");
        return false;
    }
}
