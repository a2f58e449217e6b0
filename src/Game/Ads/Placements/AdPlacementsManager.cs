using MAVRO.Platform;
using MAVRO.Platform.Ads;
using MAVRO.Run.Revive;

namespace MAVRO.Ads.Placements;

/// <summary>Knows which adverts may be shown where.</summary>
public class AdPlacementsManager
{
    private readonly Dictionary<string, ClientCappingConditional> _conditions = new() { [AdPlacementOptionsId.ReviveWithAdsID] = new ReviveWithAdsConditional() };

    /// <summary>Each hears the place.</summary>
    public event Action<string>? OnInterstitialRequested, OnRewardedAdRequested, OnRewardedAdVisualized;

    public void Initialize() => Stage.Current.Part<PlatformServices>().Ads.Initialize("", [LocalAds.RewardedVideoUnit]);

    public void NotifyInterstitialRequested(string placement) => OnInterstitialRequested.Raise(placement);
    public void NotifyRewardedAdRequested(string placement) => OnRewardedAdRequested.Raise(placement);

    /// <summary>The player has seen it to its end.</summary>
    public void NotifyRewardedAdVisualized(string placement) => OnRewardedAdVisualized.Raise(placement);

    public bool IsAdPlacementCapped(string placement) => _conditions.GetValueOrDefault(placement) is { IsPlacementCapped: true };
}
