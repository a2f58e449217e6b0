/*
 * Wraps an EditorAd as a rewarded advert. PresentAd starts the card; its opening and closing go to
 * the base class and then to the provider's callbacks, while success goes to the base class alone,
 * with a made-up reward.
 */
using MAVRO.Base.Logging;

namespace MAVRO.Base.Ads.Simulated;

public sealed class EditorRewardedAd : AbstractRewardedAd
{
    private readonly EditorAd _ad;

    public EditorRewardedAd(Log logger, IRewardedAdListener? listener, string placementName, float duration, float openDelay, float closeDelay, float failureRate,
        EditorAdConfiguration.WatchFailureType failureType, int canvasSortOrder, Action? onShown, Action? onClosed) : base(logger, placementName, listener)
    {
        _ad = new(duration, failureRate, openDelay, closeDelay, failureType, new(0, 0, 1, 0.8f), "RewardedVideo", canvasSortOrder);
        _ad.OnShow += OnRewardedAdShown;
        _ad.OnShow += onShown;
        // EditorAd raises this before OnClosed, so the reward is reported before the closing. An
        // early close or a failure never gets here.
        _ad.OnSuccess += () => OnRewardedAdSuccess(new("editor_rewarded_ad", "editor_reward", 1));
        _ad.OnClosed += OnRewardedAdClosed;
        _ad.OnClosed += onClosed;
    }

    public override void Dispose() { }
    protected override void PresentAd() => _ad.Show();
}
