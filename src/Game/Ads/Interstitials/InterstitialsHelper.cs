using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Base.Ads;
using MAVRO.Engine.Device;

namespace MAVRO.Ads.Interstitials;

/// <summary>The last questions before a film comes that nobody asked for.</summary>
public sealed class InterstitialsHelper
{
    /// <summary>Kept while the player comes back from a film of the home screen: another one would be too much.</summary>
    public const string BackFromAdWatchKey = "BackFromAdWatchKey";

    private readonly InterstitialAd _ad = new();

    public bool TryShowInterstitial(InterstitialLocation location)
    {
        var placement = location.ToString();
        return _ad.IsReady(placement)
            && Stage.Current.Part<Preferences>().GetInt(BackFromAdWatchKey) == 0
            && AppManagers.AdPlacements.ShouldShowInterstitial(placement)
            && TryShowPlacement(placement);
    }

    public bool TryShowPlacement(string placementId)
    {
        if (!_ad.TryShowInterstitial(placementId)) return false;
        AppManagers.AdPlacements.InterstitialShownAt(placementId, AppCore.Time.ClientTime);
        return true;
    }
}
