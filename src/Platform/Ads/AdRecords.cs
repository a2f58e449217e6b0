namespace MAVRO.Platform.Ads;

public readonly record struct AdReward(string Placement, string RewardName, int Amount);

public readonly record struct AdError(int Code, string Description);

/// <summary>What a player is like, for those who choose the adverts.</summary>
public sealed record AdSegment(int Level, int Age, bool IsPaying, double PurchaseTotal, long UserCreationDate, IReadOnlyDictionary<string, string> Custom);

/// <summary>An advert that was shown, and what it brought in.</summary>
public record AdImpression
{
    public string AuctionId { get; init; } = "";

    /// <summary>The kind of advert: "rewarded_video" or "interstitial".</summary>
    public string AdUnit { get; init; } = "";
    public string AdNetwork { get; init; } = "";
    public string InstanceName { get; init; } = "";
    public string InstanceId { get; init; } = "";
    public string Country { get; init; } = "";
    public string Placement { get; init; } = "";
    public double? Revenue { get; init; }
    public string Precision { get; init; } = "";
    public string Ab { get; init; } = "";
    public string SegmentName { get; init; } = "";
    public double? LifetimeRevenue { get; init; }
    public string EncryptedCPM { get; init; } = "";
    public int? ConversionValue { get; init; }
    public string AllData { get; init; } = "";
}
