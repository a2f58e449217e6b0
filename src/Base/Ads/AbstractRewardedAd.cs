using System.Diagnostics;
using MAVRO.Base.Ads.Requests;
using MAVRO.Base.Logging;

namespace MAVRO.Base.Ads;

public enum RewardedAdStatus { Ready, Loading, Playing, Success, Failure }

/// <summary>An advert that brings the player something, for one place and one listener. It plays once.</summary>
public abstract class AbstractRewardedAd(Log logger, string placementName, IRewardedAdListener? listener) : IDisposable
{
    private readonly Stopwatch _loading = new();
    private IRewardedAdListener? _listener = listener;
    private Placement? _placement;

    public string PlacementName => placementName;
    public RewardedAdStatus Status { get; protected set; }

    /// <summary>From <see cref="Play"/> until it was seen.</summary>
    public long LoadingTimeMS { get; private set; }
    public bool IsActive => Status is RewardedAdStatus.Playing or RewardedAdStatus.Success;
    public bool IsAdPlaying => Status == RewardedAdStatus.Playing;

    protected Log Logger => logger;

    public void RemoveListener() => _listener = null;

    /// <summary>Called by the provider. False: it won't play, and nobody hears of it.</summary>
    public bool Play()
    {
        if (Status != RewardedAdStatus.Ready)
        {
            logger.Error("Cannot play rewarded ad when it isn't ready");
            return false;
        }
        _loading.Restart();
        Status = RewardedAdStatus.Loading;
        try { PresentAd(); }
        catch (Exception e)
        {
            logger.Exception(e);
            Status = RewardedAdStatus.Failure;
            Dispose();
        }
        return Status != RewardedAdStatus.Failure;
    }

    public abstract void Dispose();
    protected abstract void PresentAd();

    protected void OnRewardedAdShown()
    {
        _loading.Stop();
        (Status, LoadingTimeMS) = (RewardedAdStatus.Playing, _loading.ElapsedMilliseconds);
    }

    /// <summary>Seen to its end. The listener hears of it when the advert has closed.</summary>
    protected void OnRewardedAdSuccess(Placement placement)
    {
        (Status, _placement) = (RewardedAdStatus.Success, placement);
        Tell(static listener => listener.OnRewardedAdEarned());
    }

    protected void OnRewardedAdClosed()
    {
        if (Status == RewardedAdStatus.Playing) Status = RewardedAdStatus.Failure;
        Tell(listener => listener.OnRewardedAdClosed(Status, _placement));
    }

    protected void OnRewardedAdFailure()
    {
        Status = RewardedAdStatus.Failure;
        Tell(listener => listener.OnRewardedAdWatchFailure());
    }

    /// <summary>Later, and only whoever still listens then.</summary>
    private void Tell(Action<IRewardedAdListener> news)
    {
        if (_listener == null) return;
        AdRequestManager.Instance!.Dispatcher.Enqueue(() => { if (_listener is { } listener) news(listener); });
    }
}
