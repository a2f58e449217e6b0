using MAVRO.Base.Json;
using MAVRO.Economy.Promotions;
using MAVRO.Profile;

namespace MAVRO.Economy.Shop;

/// <summary>What promotions have offered, and which free gifts were taken.</summary>
public sealed class ShopModel : ModelBase
{
    public const string StaticIdentifier = "freeContent", FilePath = "free_content.json";
    private const int TransactionsToKeep = 50;

    [SerializedAs("resolvedPromotions")] public Dictionary<string, ResolvedPromotionInstance> ResolvedPromotions = [];

    /// <summary>The products given for following a link.</summary>
    [SerializedAs("socialMediaLinksClicked")] public List<string> SocialMediaRewardsClaimed = [];
    [SerializedAs("lastCollectedFreeLootboxTime")] public DateTime LastCollectedFreeLootboxTime;

    /// <summary>How many films have shortened the wait since the last free parcel.</summary>
    [SerializedAs("adLootBoxesClaimedCount")] public int AdLootBoxesClaimedCount;

    /// <summary>Weeks counted by the gift's time slot.</summary>
    [SerializedAs("lastWeekFacebookGiftWasCollected")] public int LastWeekFacebookGiftWasCollected;
    [SerializedAs("freeTokenBoxClaimed")] public bool FreeTokenBoxClaimed;

    /// <summary>What was paid with real money and handed over. The store may bring a transaction again, if the game ended before it could say so.</summary>
    [SerializedAs("grantedTransactions"), IgnoreIfDefault] public List<string> GrantedTransactions = [];

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    public bool HasGranted(string? transactionId) => transactionId != null && GrantedTransactions.Contains(transactionId);

    public void RememberGranted(string? transactionId)
    {
        if (transactionId == null) return;
        GrantedTransactions.Add(transactionId);
        if (GrantedTransactions.Count > TransactionsToKeep) GrantedTransactions.RemoveAt(0);
        NotifyChanges();
    }

    public ResolvedPromotionInstance? GetResolvedPromotion(string id) => ResolvedPromotions.GetValueOrDefault(id);

    /// <summary>Remembers what is offered now. While the time slot's first offer lasts, that one stays, with what was bought of it.</summary>
    public void SaveResolvedPromotion(ScheduledPromotionData promotion, DateTime resolutionTime)
    {
        var since = resolutionTime - GetResolvedPromotion(promotion.ID)?.OfferTime;
        if (since >= TimeSpan.Zero && since < promotion.TimeSlot?.Duration) return;
        var offer = new ResolvedPromotionInstance { OfferTime = resolutionTime, TimeSlotId = promotion.TimeSlotId };
        foreach (var product in promotion.PromotionData?.ProductsData ?? []) offer.AddProduct(product);
        ResolvedPromotions[promotion.ID] = offer;
        NotifyChanges();
    }

    /// <summary>To an offer that is remembered.</summary>
    public void AddProductToResolvedPromotion(ScheduledPromotionData promotion, ProductData product)
    {
        if (ResolvedPromotions[promotion.ID].AddProduct(product)) NotifyChanges();
    }

    /// <returns>False if the offer, or this product in it, isn't remembered.</returns>
    public bool IncrementPurchaseCount(ScheduledPromotionData promotion, ProductData product)
    {
        if (GetResolvedPromotion(promotion.ID)?.GetProduct(product.Id) is not { } offered) return false;
        offered.PurchaseCount++;
        NotifyChanges();
        return true;
    }

    public int GetPurchaseCount(string promotionId, ProductData product) => GetResolvedPromotion(promotionId)?.GetProduct(product.Id)?.PurchaseCount ?? 0;

    /// <summary>The last time that something was offered in the time slot. The minimum date for never.</summary>
    public DateTime GetResolvedPromotionTime(string timeSlotId)
    {
        var last = default(DateTime);
        foreach (var (_, offer) in ResolvedPromotions)
            if (offer.TimeSlotId == timeSlotId && offer.OfferTime > last) last = offer.OfferTime;
        return last;
    }

    public void DeleteResolvedPromotions(IEnumerable<string> promotionIds)
    {
        if (promotionIds.Count(ResolvedPromotions.Remove) > 0) NotifyChanges();
    }

    /// <summary>Films may shorten the wait again.</summary>
    public void UpdateLastCollectedFreeLootboxTime(DateTime time)
    {
        (LastCollectedFreeLootboxTime, AdLootBoxesClaimedCount) = (time, 0);
        NotifyChanges();
    }

    /// <summary>Whoever took a parcel while the clock ran ahead waits from now on, not from then.</summary>
    public void FollowClock(DateTime now)
    {
        if (LastCollectedFreeLootboxTime <= now) return;
        LastCollectedFreeLootboxTime = now;
        NotifyChanges();
    }

    public void CollectAdLootBox()
    {
        AdLootBoxesClaimedCount++;
        NotifyChanges();
    }

    public void SetFreeTokenClaimed()
    {
        FreeTokenBoxClaimed = true;
        NotifyChanges();
    }

    public void SetLastWeekFacebookGiftWasCollected(int occurrence)
    {
        LastWeekFacebookGiftWasCollected = occurrence;
        NotifyChanges();
    }

    /// <returns>False if it was claimed before.</returns>
    public bool AddSocialMediaRewardsClaimed(string id)
    {
        if (SocialMediaRewardsClaimed.Contains(id)) return false;
        SocialMediaRewardsClaimed.Add(id);
        NotifyChanges();
        return true;
    }
}
