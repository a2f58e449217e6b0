using MAVRO.Base.Json;

namespace MAVRO.Ads.CrossPromotion;

/// <summary>What one game tells the next with the link that leads there. Other games read it: names and order stay.</summary>
public sealed class DeepLinkData
{
    [SerializedAs("impression_id")] public string? ImpressionId;
    [SerializedAs("source_game")] public string? SourceAppId;
    [SerializedAs("campaign_id")] public string? CampaignId;

    public DeepLinkData() { }

    public DeepLinkData(Impression? impression)
    {
        if (impression != null) (ImpressionId, SourceAppId, CampaignId) = (impression.Id, impression.SourceAppId, impression.CampaignId);
    }
}
