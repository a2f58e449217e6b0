using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Base.Logging;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;

namespace MAVRO.Economy.Shop;

/// <summary>How a product came into the offer.</summary>
public enum ProductOrigin { Default, Promotion, PromotionBundle, Event }

/// <summary>Something that can be bought. Offers change it in place, price and content alike: look at it when drawing and again when buying.</summary>
public class ProductData : IJsonKey
{
    [JsonKey, SerializedAs("id")] public string Id = "";
    [SerializedAs("productType"), EnumAsString, ProductRules, Required] public ProductType ProductType;
    [SerializedAs("name")] public string? Name;
    [SerializedAs("description")] public string? Description;
    [SerializedAs("icon")] public string? Icon;

    /// <summary>Only a template: each offer says how much of it there is, and for how much.</summary>
    [SerializedAs("isDynamic")] public bool IsDynamic;

    /// <summary>None only for a template.</summary>
    [SerializedAs("cost"), RequiredIf(nameof(IsDynamic), false)] public Currency? Cost;

    /// <summary>A second way to pay, mostly an advert.</summary>
    [SerializedAs("alternativeCost")] public Currency? AlternativeCost;
    [SerializedAs("canOnlyBeBoughtOnce")] public bool CanOnlyBeBoughtOnce;

    // What it costs in real money, in cents of one currency, for statistics.
    [SerializedAs("referenceIAPCost")] public int ReferenceIAPCost;
    [SerializedAs("referenceIAPTier")] public int ReferenceIAPTier;
    [SerializedAs("items"), ArrayMinItems(1), Required] public List<RewardItemData> Items = [];

    /// <summary>None at its usual price, with its usual content.</summary>
    public ProductSalesInfo? ProductSalesInfo { get; set; }
    public ProductOrigin Origin { get; set; }
    public string JsonKey => Id;

    public bool IsConsumableType => ProductType is ProductType.CurrencyPack or ProductType.LootBox or ProductType.SeasonHuntToken;
    public bool IsBuyableWithoutAds => Cost is { IsAdCost: false } || AlternativeCost is { IsAdCost: false };
    public bool IsBuyableWithAds => Cost is { IsAdCost: true } || AlternativeCost is { IsAdCost: true };

    /// <summary>An advert counts as nothing, real money never does.</summary>
    public bool IsFree => Cost is { IsIAP: false } and ({ CurrencyType: CurrencyType.None } or { Value: 0 });
    public bool IsCharacterTokenPack => Items is [var item] && Currency.IsTokenType(item.GetCurrencyType());
    public bool ContainsNonConsumable => Items.Exists(item => !item.IsConsumable);

    /// <summary>Where the film is shown that pays for it. Empty if none does.</summary>
    public string GetAdPlacement => Cost?.AdPlacement is { Length: > 0 } placement ? placement : AlternativeCost?.AdPlacement ?? "";

    public bool IsBuyableWith(CurrencyType type) => Cost?.CurrencyType == type || AlternativeCost?.CurrencyType == type;
    public bool ContainsItemOfType(RewardType type) => Items.Exists(item => item.Type == type);
    public bool ContainsCurrencyOfType(CurrencyType type) => Items.Exists(item => item.IsCurrency && item.GetCurrencyType() == type);
    public bool ContainsItem(RewardItemData other) => Items.Exists(item => item.MatchesContent(other));

    /// <summary>The one that stands for the product. None if it holds nothing of its own type.</summary>
    public RewardItemData? GetMainItem() => ProductType == ProductType.Bundle ? Items.FirstOrDefault() : Items.Find(item => MatchesProductType(item.Type));

    public bool MatchesProductType(RewardType type) => type switch
    {
        RewardType.LootBox => ProductType == ProductType.LootBox,
        RewardType.Currency => ProductType == ProductType.CurrencyPack,
        RewardType.Character => ProductType == ProductType.Character,
        RewardType.Hoverboard => ProductType == ProductType.Hoverboard,
        RewardType.Upgrade => ProductType == ProductType.Upgrade,
        RewardType.Powerup => ProductType == ProductType.Powerup,
        RewardType.SeasonHuntToken => ProductType == ProductType.SeasonHuntToken,
        _ => false
    };

    /// <summary>At least 1, and 0 only if there is no main item.</summary>
    public int GetMainQuantity()
    {
        if (GetMainItem() is { } item) return Math.Max(1, item.Value);
        EngineLog.Warning($"Could not find a main item for product {Id} of type {ProductType}.");
        return 0;
    }

    /// <summary>The parcel in it, to show what it may hold. None if there is no parcel.</summary>
    public LootBoxData? GetAssociatedLootBox()
    {
        if (Items.Find(item => item.Type == RewardType.LootBox) is not { } item) return null;
        var box = GameDataManager.Instance.LootBoxes?.GetLootBoxData(item.ID);
        if (box == null) EngineLog.Warning($"No loot box found with id {item.ID} for shop item {Id}.");
        return box;
    }

    /// <summary>None for anything but a bundle.</summary>
    public List<RewardItemData>? GetConsumablesInBundle() => ProductType == ProductType.Bundle ? Items.FindAll(item => item.IsConsumable) : null;

    public virtual bool MatchesSale(SalesData sale) => !string.IsNullOrEmpty(sale.ProductID) && sale.ProductID.Equals(Id, StringComparison.OrdinalIgnoreCase);

    /// <summary>Whether and how often it can be bought stays as it was. The items are shared from then on.</summary>
    public void OverwriteProductContent(ProductData other)
    {
        ProductType = other.ProductType;
        Id = other.Id;
        Name = other.Name;
        Description = other.Description;
        Icon = other.Icon;
        Cost = other.Cost;
        Items = other.Items;
    }
}
