/*
 * Turns advert events into counts per place. StartSession subscribes the handlers, which pass what
 * they hear to Data. SessionEnd logs the sums and empties the counts but goes on listening, so a
 * following session is counted without another StartSession; Destroy ends the listening.
 */
using MAVRO.App;
using MAVRO.Base.Ads;
using MAVRO.Platform.Ads;

namespace MAVRO.Analytics.Sessions;

/// <summary>Counts the adverts of a session and tells the sums at its end.</summary>
public sealed class SessionAdsWatcher
{
    private const string InterstitialUnit = "interstitial", RewardedVideoUnit = "rewarded_video";

    private readonly Listening _listening = new();

    public SessionData Data { get; } = new();

    public void StartSession()
    {
        // Drops the subscriptions of an earlier start first; otherwise a second StartSession would
        // count adverts twice. The counts in Data stay.
        Destroy();
        _listening.To(AppManagers.AdPlacements.OnInterstitialRequested, OnInterstitialRequested);
        _listening.To(AppManagers.AdPlacements.OnRewardedAdRequested, OnRewardedAdRequested);
        _listening.To(AppManagers.AdPlacements.OnAdVisualizationFinished, OnRewardedAdVisualized);
        _listening.To(AdManager.Instance.OnAdImpressionSuccess, OnAdImpression);
        _listening.To(AdManager.Instance.OnRewardedAdLoaded, OnRewardedAdLoaded);
    }

    public void OnInterstitialRequested(string placement)
    {
        if (placement.Length > 0) Data.AddInterstitialRequested(placement);
    }

    public void OnRewardedAdRequested(string placement)
    {
        if (placement.Length > 0) Data.AddRewardedAdRequested(placement);
    }

    public void OnRewardedAdVisualized(string placement)
    {
        if (placement.Length > 0) Data.AddRewardedAdVisualized(placement);
    }

    public void OnAdImpression(AdImpression impression)
    {
        // An impression has to name its place and carry one of the two known units, spelled
        // exactly so, or it goes uncounted.
        if (impression.Placement.Length == 0) return;
        if (impression.AdUnit == InterstitialUnit) Data.AddInterstitialImpression(impression.Placement);
        else if (impression.AdUnit == RewardedVideoUnit) Data.AddRewardedAdImpression(impression.Placement);
    }

    public void OnRewardedAdLoaded(long milliseconds) => Data.AddRewardedAdLoadingTime(milliseconds);

    public void SessionEnd()
    {
        // Split has to read the groups before Clean empties them. Without any advert it returns no
        // events, so nothing is logged.
        foreach (var totals in SessionAdsTotalCountDataEvent.Split(Data)) AppManagers.Analytics.LogEvent(totals);
        Clean();
    }

    public void Clean() => Data.Clean();

    public void Destroy() => _listening.End();
}
