using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Base.Json;

namespace MAVRO.Economy.Promotions;

/// <summary>Special offers, and when they come.</summary>
public sealed class PromotionDataCollection : IReferencedSection
{
    [SerializedAs("promotions")] public PromotionData[] Promotions = [];
    [SerializedAs("adHocPromotions")] public List<ScheduledPromotionData> AdHocPromotions = [];
    [SerializedAs("userCateredPromotions")] public List<UserCateredPromotionData> UserCateredPromotions = [];

    /// <summary>In the order in which they choose their products.</summary>
    public List<ScheduledPromotionData> AllPromotions { get; private set; } = [];
    public Dictionary<string, PromotionData> PromotionsMap { get; } = [];

    public void RegisterReferences() => TypedKeyReferences.CreateEntry<PromotionData>().Register(() => Promotions);

    public void CollectAllPromotions()
    {
        UserCateredPromotions = [.. UserCateredPromotions.Order()]; // keeps the order of equals
        AllPromotions = [.. AdHocPromotions, .. UserCateredPromotions];
        PromotionsMap.Clear();
        foreach (var promotion in Promotions) PromotionsMap[promotion.ID] = promotion;
    }

    public PromotionData? GetPromotionData(string? id) => string.IsNullOrEmpty(id) ? null : PromotionsMap.GetValueOrDefault(id);

    /// <param name="activeOnly">It has been on offer since the game began.</param>
    public ScheduledPromotionData? GetScheduledDataPromotion(string? id, bool activeOnly) => AllPromotions.Find(promotion => promotion.ID == id && (!activeOnly || promotion.PromotionData != null));

    /// <summary>It is on offer now.</summary>
    public bool HasActivePromotion(string id) => AppManagers.Shop.IsPromotionActive(GetScheduledDataPromotion(id, activeOnly: true));
}
