/*
 * Adds an id to impression data: a fresh one for a showing here, or the one that a link brought
 * along.
 */
namespace MAVRO.Ads.CrossPromotion;

/// <summary>One showing of an offer.</summary>
public sealed class Impression : ImpressionData
{
    public Impression() { }

    public Impression(ImpressionData? data)
    {
        Id = $"{Guid.NewGuid()}";
        // Without data the impression still has its id.
        if (data == null) return;
        (CampaignId, CreativeId) = (data.CampaignId, data.CreativeId);
        (Placement, Trigger) = (data.Placement, data.Trigger);
        (SourceAppId, TargetAppId) = (data.SourceAppId, data.TargetAppId);
    }

    /// <summary>
    /// A link carries just these three values; the others stay null.
    /// </summary>
    public Impression(DeepLinkData link) => (Id, CampaignId, SourceAppId) = (link.ImpressionId, link.CampaignId, link.SourceAppId);

    public string? Id { get; }
}
