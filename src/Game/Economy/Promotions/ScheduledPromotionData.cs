using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Base.Logging;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Schedule;

namespace MAVRO.Economy.Promotions;

/// <summary>Says when a promotion comes.</summary>
public class ScheduledPromotionData
{
    [SerializedAs("id"), Required, TypedKeyReference(typeof(PromotionData))] public string ID = "";
    [SerializedAs("timeSlot"), Required, TypedKeyReference(typeof(TimeSlotData))] public string TimeSlotId = "";

    /// <summary>Cards in the shop show groups.</summary>
    [SerializedAs("promotionGroupId"), IgnoreIfDefault] public string? PromotionGroupID;

    /// <summary>None until it has been on offer. Stays when that is over: ask the shop whether it is on.</summary>
    public PromotionData? PromotionData { get; private set; }
    public TimeSlotData? TimeSlot => KeyReference<TimeSlotData>.Get(TimeSlotId);

    /// <param name="id">Of the promotion or of its group.</param>
    public bool MatchesId(string? id) => ID == id || (!string.IsNullOrEmpty(PromotionGroupID) && PromotionGroupID == id);

    /// <returns>False for a time slot that doesn't exist. That is logged.</returns>
    public bool InitTimeSlotData()
    {
        if (TimeSlot != null) return true;
        AppLegacyLoggers.Instance.Meta.Error($"The timeSlot {TimeSlotId} from the ad-hoc promotion {ID} is not valid.");
        return false;
    }

    public void InitPromotionData(PromotionData data)
    {
        PromotionData = data;
        data.ApplyDisplaysOverride();
    }

    /// <summary>Chooses what it offers now.</summary>
    public void ResolveProductSales(IPromotionResolutionStrategy strategy, List<SalesData> activeSales, TimeSlotStatus status)
    {
        PromotionData!.ProductsData = [];
        if (PromotionData.ProductSales != null) strategy.ResolveProductSales(this, activeSales, status);
        else PromotionData.ProductSales = [];
    }

    /// <summary>One of the items to keep is in it.</summary>
    public bool IsPromotingAnyNonConsumables(List<RewardItemData> items) =>
        PromotionData?.ProductsData is { } products && items.Exists(item => !item.IsConsumable && products.Exists(product => product.ContainsItem(item)));
}

/// <summary>Chooses for each player, and chooses again after a while.</summary>
public sealed class UserCateredPromotionData : ScheduledPromotionData, IComparable<UserCateredPromotionData>
{
    /// <summary>Seconds that a choice stays.</summary>
    [SerializedAs("offerFrequency"), Required, MinimumValue(1)] public int OfferFrequency;

    /// <summary>Promotions with a lower number choose first.</summary>
    [SerializedAs("priority"), IgnoreIfDefault] public int Priority;

    public int CompareTo(UserCateredPromotionData? other) => Priority.CompareTo(other?.Priority ?? int.MinValue);
}
