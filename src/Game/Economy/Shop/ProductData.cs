using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;

namespace MAVRO.Economy.Shop;

/// <summary>How a product came into the offer.</summary>
public enum ProductOrigin { Default, Promotion, PromotionBundle, Event }

/// <summary>Something that can be bought. Offers change it in place, so look at it again before buying.</summary>
public sealed class ProductData : IJsonKey
{
    [JsonKey, SerializedAs("id")] public string Id = "";
    [SerializedAs("productType"), EnumAsString] public ProductType ProductType;
    [SerializedAs("name")] public string? Name;
    [SerializedAs("description")] public string? Description;
    [SerializedAs("icon")] public string? Icon;
    [SerializedAs("cost")] public Currency? Cost;

    /// <summary>A second way to pay, mostly an advert.</summary>
    [SerializedAs("alternativeCost")] public Currency? AlternativeCost;
    [SerializedAs("canOnlyBeBoughtOnce")] public bool CanOnlyBeBoughtOnce;
    [SerializedAs("items")] public List<RewardItemData> Items = [];

    public ProductOrigin Origin { get; set; }
    public string JsonKey => Id;

    /// <summary>An advert counts as nothing, real money never does.</summary>
    public bool IsFree => Cost is { IsIAP: false } and ({ CurrencyType: CurrencyType.None } or { Value: 0 });
    public bool ContainsNonConsumable => Items.Exists(item => !item.IsConsumable);
}
