using MAVRO.Base.Ads.Requests;
using MAVRO.Base.Logging;
using MAVRO.Platform.Ads;

namespace MAVRO.Base.Ads.Mediation;

/// <summary>Follows one rewarded advert. The service's events name none, so only one may listen at a time.</summary>
/// <param name="onClose">Gives sound and input back where the service doesn't say that the advert has closed.</param>
public sealed class MediationRewardedAd(
    Log logger, string placementName, IRewardedAdListener? listener, IAdMediation ads, AdRequestManager requests,
    Action<MediationRewardedAd> onPresent, Action onClose)
    : AbstractRewardedAd(logger, placementName, listener)
{
    /// <summary>The word that it was seen to its end may come so much later than that it has closed.</summary>
    public const int CloseDelayTimeInMills = 2000;

    private Routine? _watch;
    private bool _adIsClosing, _isOver;

    /// <summary>Another one comes, or the player quits: what this one has earned is told now.</summary>
    public void GiveWay()
    {
        if (!_isOver && (_adIsClosing || Status == RewardedAdStatus.Success)) End();
        Dispose();
    }

    public override void Dispose()
    {
        _watch?.Stop();
        ads.RewardedVideoOpened -= TakeOpened;
        ads.Rewarded -= TakeReward;
        ads.RewardedVideoClosed -= TakeClosed;
        ads.RewardedVideoShowFailed -= TakeFailure;
    }

    protected override void PresentAd()
    {
        onPresent(this);
        ads.RewardedVideoOpened += TakeOpened;
        ads.Rewarded += TakeReward;
        ads.RewardedVideoClosed += TakeClosed;
        ads.RewardedVideoShowFailed += TakeFailure;
        _watch = requests.Run(Watch());
        ads.ShowRewardedVideo(PlacementName);
    }

    private void TakeOpened() => requests.Bring(OnRewardedAdShown);
    private void TakeReward(AdReward reward) => requests.Bring(() => OnRewardedAdSuccess(new(reward)));
    private void TakeClosed() => requests.Bring(Close);
    private void TakeFailure(AdError error) => requests.Bring(() => Fail($"rewarded video ad show failed with error {error.Code}, {error.Description}"));

    /// <summary>A service that falls silent doesn't keep the player waiting. One that begins after all still counts.</summary>
    private IEnumerator<Wait> Watch()
    {
        yield return Wait.RealSeconds(MediationAdManagerProvider.LongestStart);
        if (Status == RewardedAdStatus.Loading)
        {
            Logger.Error("rewarded video ad didn't start in time");
            onClose();
            OnRewardedAdFailure();
        }
        yield return Wait.RealSeconds(MediationAdManagerProvider.LongestAdvert);
        if (IsActive)
        {
            onClose();
            End();
        }
        Dispose();
    }

    private void Close()
    {
        if (_adIsClosing) return;
        _adIsClosing = true;
        _watch?.Stop();
        _watch = requests.Run(EndWithReward());
    }

    private IEnumerator<Wait> EndWithReward()
    {
        var latest = Stage.Current.Clock.UnscaledTime + CloseDelayTimeInMills / 1000.0;
        while (Status != RewardedAdStatus.Success && Stage.Current.Clock.UnscaledTime < latest) yield return Wait.NextFrame;
        End();
    }

    private void End()
    {
        _isOver = true;
        OnRewardedAdClosed();
        Dispose();
    }

    private void Fail(string reason)
    {
        if (_adIsClosing) return;
        _adIsClosing = _isOver = true;
        Logger.Error(reason);
        OnRewardedAdFailure();
        Dispose();
        onClose();
    }
}
