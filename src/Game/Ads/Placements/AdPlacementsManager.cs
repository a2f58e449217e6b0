using MAVRO.Platform;
using MAVRO.Platform.Ads;
using MAVRO.Run.Revive;

namespace MAVRO.Ads.Placements;

/// <summary>Knows which adverts may be shown where.</summary>
public class AdPlacementsManager
{
    private readonly Dictionary<string, ClientCappingConditional> _conditions = new() { [AdPlacementOptionsId.ReviveWithAdsID] = new ReviveWithAdsConditional() };

    public void Initialize() => Stage.Current.Part<PlatformServices>().Ads.Initialize("", [LocalAds.RewardedVideoUnit]);

    public bool IsAdPlacementCapped(string placement) => _conditions.GetValueOrDefault(placement) is { IsPlacementCapped: true };
}
