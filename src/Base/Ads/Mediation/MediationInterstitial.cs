using MAVRO.Base.Ads.Requests;
using MAVRO.Base.Logging;
using MAVRO.Platform.Ads;

namespace MAVRO.Base.Ads.Mediation;

/// <param name="onClose">Gives sound and input back where the service doesn't say that the advert has closed.</param>
public sealed class MediationInterstitial(
    Log logger, string placementName, IInterstitialListener? listener, IAdMediation ads, AdRequestManager requests, Action onClose)
    : AbstractInterstitial(logger, placementName, listener)
{
    private Routine? _watch;

    public override void Dispose()
    {
        _watch?.Stop();
        ads.InterstitialOpened -= TakeOpened;
        ads.InterstitialClosed -= TakeClosed;
        ads.InterstitialLoadFailed -= TakeFailure;
        ads.InterstitialShowFailed -= TakeFailure;
    }

    protected override void PresentAd()
    {
        ads.InterstitialOpened += TakeOpened;
        ads.InterstitialClosed += TakeClosed;
        ads.InterstitialLoadFailed += TakeFailure;
        ads.InterstitialShowFailed += TakeFailure;
        _watch = requests.Run(Watch());
        ads.ShowInterstitial(PlacementName);
    }

    private void TakeOpened() => requests.Bring(OnInterstitialShown);
    private void TakeClosed() => requests.Bring(End);
    private void TakeFailure(AdError error) => requests.Bring(() => Fail(error.Description));

    /// <summary>A service that falls silent doesn't keep the player waiting.</summary>
    private IEnumerator<Wait> Watch()
    {
        yield return Wait.RealSeconds(MediationAdManagerProvider.LongestStart);
        Fail("it didn't start in time");
        yield return Wait.RealSeconds(MediationAdManagerProvider.LongestAdvert);
        onClose();
        End();
    }

    private void End()
    {
        OnInterstitialClosed();
        Dispose();
    }

    /// <summary>What fails while this one plays is another one, which is being loaded.</summary>
    private void Fail(string reason)
    {
        if (Status != InterstitialStatus.Loading) return;
        Logger.Error("Interstitial error: " + reason);
        onClose();
        OnInterstitialFailure();
        Dispose();
    }
}
