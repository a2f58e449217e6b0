namespace MAVRO.Ads.CrossPromotion;

/// <summary>What a game brings to those who follow its offer.</summary>
public readonly record struct Reward(string Id, int Count);

/// <summary>An offer, ready to be shown.</summary>
public sealed class CrossPromoData
{
    public ImpressionData ImpressionData { get; init; } = new();
    public string TitleText { get; init; } = "";
    public string DescriptionText { get; init; } = "";
    public string ActionButtonText { get; init; } = "";
    public List<Reward> Rewards { get; init; } = [];

    /// <summary>Where the action button leads.</summary>
    public string StoreURL { get; init; } = "";

    /// <summary>Asked for once the offer has been seen.</summary>
    public string ViewAttributionURL { get; init; } = "";
}
