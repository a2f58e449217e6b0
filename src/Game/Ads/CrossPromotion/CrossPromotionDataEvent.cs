/*
 * Builds the analytics events for an offer that was seen or followed. Both factory methods go
 * through the private constructor, which fills the same four parameters that GetValidator demands.
 * The campaign id is the bare entry id here, without the time slot that CrossPromoStateInfo adds.
 */
using MAVRO.Analytics.Events;
using MAVRO.Analytics.Validation;

namespace MAVRO.Ads.CrossPromotion;

/// <summary>An offer of another game was seen, or followed.</summary>
public sealed class CrossPromotionDataEvent : AnalyticsDataEvent
{
    private const string CampaignId = "campaign_id", CreativeId = "creative_id", TargetAppId = "target_app_id", ImpressionUuid = "impression_uuid";

    private CrossPromotionDataEvent(string name, CrossPromotionPopupEntry entry, string impressionUuid) : base(name)
    {
        AddParameter(CampaignId, entry.Id);
        AddParameter(CreativeId, entry.CreativeId);
        AddParameter(TargetAppId, entry.LinkData.SchemaId);
        AddParameter(ImpressionUuid, impressionUuid);
    }

    /// <summary>
    /// Give the click the uuid that its impression had, or the two can't be matched.
    /// GetImpressionUuid makes another one at each call.
    /// </summary>
    public static CrossPromotionDataEvent AsImpression(CrossPromotionPopupEntry entry, string impressionUuid) => new("xp_impression", entry, impressionUuid);
    public static CrossPromotionDataEvent AsClick(CrossPromotionPopupEntry entry, string impressionUuid) => new("xp_click", entry, impressionUuid);

    /// <summary>A new one for each showing.</summary>
    public static string GetImpressionUuid() => $"{Guid.NewGuid()}";

    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator()
        .AddMandatoryNonNull<string>(CampaignId)
        .AddMandatoryNonNull<string>(CreativeId)
        .AddMandatoryNonNull<string>(TargetAppId)
        .AddMandatoryNonNull<string>(ImpressionUuid);
}
