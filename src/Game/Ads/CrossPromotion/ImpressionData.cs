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
