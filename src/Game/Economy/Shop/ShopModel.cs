using MAVRO.Base.Json;
using MAVRO.Economy.Wallet;
using MAVRO.Profile;

namespace MAVRO.Economy.Shop;

/// <summary>What promotions have offered, and which free gifts were taken.</summary>
public sealed class ShopModel : ModelBase
{
    public const string StaticIdentifier = "freeContent", FilePath = "free_content.json";

    [SerializedAs("resolvedPromotions")] public Dictionary<string, ResolvedPromotionInstance> ResolvedPromotions = [];

    /// <summary>The products given for following a link.</summary>
    [SerializedAs("socialMediaLinksClicked")] public List<string> SocialMediaRewardsClaimed = [];
    [SerializedAs("lastCollectedFreeLootboxTime")] public DateTime LastCollectedFreeLootboxTime;
    [SerializedAs("adLootBoxesClaimedCount")] public int AdLootBoxesClaimedCount;

    /// <summary>Weeks counted by the gift's time slot.</summary>
    [SerializedAs("lastWeekFacebookGiftWasCollected")] public int LastWeekFacebookGiftWasCollected;
    [SerializedAs("freeTokenBoxClaimed")] public bool FreeTokenBoxClaimed;

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    public ResolvedPromotionInstance? GetResolvedPromotion(string id) => ResolvedPromotions.GetValueOrDefault(id);
}

/// <summary>What a promotion chose to offer, so that it offers the same the next time one looks.</summary>
public sealed class ResolvedPromotionInstance
{
    [SerializedAs("offerTime")] public DateTime OfferTime;
    [SerializedAs("timeSlotId")] public string? TimeSlotId;
    [SerializedAs("productsOffered")] public Dictionary<string, ResolvedPromotionProduct> ProductsOffered = [];
}

public sealed class ResolvedPromotionProduct
{
    [SerializedAs("id")] public string? Id;
    [SerializedAs("purchaseCount")] public int PurchaseCount;
    [SerializedAs("productContent")] public DynamicProductContent? ProductContent;
}

/// <summary>Of a product whose amount and price were worked out for this player.</summary>
public sealed class DynamicProductContent
{
    [SerializedAs("itemAmount")] public int ItemAmount;
    [SerializedAs("price")] public Currency? Price;
}
