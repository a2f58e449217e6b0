namespace MAVRO.Ads.CrossPromotion;

/// <summary>One showing of an offer.</summary>
public sealed class Impression : ImpressionData
{
    public Impression() { }

    public Impression(ImpressionData? data)
    {
        Id = $"{Guid.NewGuid()}";
        if (data != null) (CampaignId, CreativeId, Placement, Trigger, SourceAppId, TargetAppId) = (data.CampaignId, data.CreativeId, data.Placement, data.Trigger, data.SourceAppId, data.TargetAppId);
    }

    public Impression(DeepLinkData link) => (Id, CampaignId, SourceAppId) = (link.ImpressionId, link.CampaignId, link.SourceAppId);

    public string? Id { get; }
}
