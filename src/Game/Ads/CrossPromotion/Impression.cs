namespace MAVRO.Ads.CrossPromotion;

/// <summary>Which offer of another game was seen, and where.</summary>
public class ImpressionData
{
    public string? CampaignId { get; set; }
    public string? CreativeId { get; set; }
    public string? Placement { get; set; }
    public string? Trigger { get; set; }

    /// <summary>The game that shows the offer.</summary>
    public string? SourceAppId { get; set; }

    /// <summary>The game that is offered.</summary>
    public string? TargetAppId { get; set; }
}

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
