using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Upgrades;

namespace MAVRO.Economy.Shop;

/// <summary>What the shop shows, and where.</summary>
public sealed class ShopData : IReferencedSection
{
    [SerializedAs("groups")] public ProductGroupData[] Groups = [];
    [SerializedAs("boosts")] public BoostsData Boosts = new();
    [SerializedAs("freeStuff")] public FreeStuffData FreeStuff = new();

    public void RegisterReferences() => TypedKeyReferences.CreateEntry<ProductGroupData>().Register(() => Groups);
}

/// <summary>Products that stand together.</summary>
public sealed class ProductGroupData : IJsonKey
{
    [JsonKey, SerializedAs("id")] public string Id = "";
    [SerializedAs("products"), TypedKeyReference(typeof(ProductData))] public string[] ProductIds = [];

    public string JsonKey => Id;
}

/// <summary>What makes runs easier.</summary>
public sealed class BoostsData
{
    [SerializedAs("upgrades")] public UpgradesList[] UpgradesList = [];
}

/// <summary>Gifts.</summary>
public sealed class FreeStuffData
{
    /// <summary>For who signs in, beside the character.</summary>
    [SerializedAs("additionalfacebookConnectRewards")] public RewardItemData[] AdditionalFacebookConnectRewards = [];
}
