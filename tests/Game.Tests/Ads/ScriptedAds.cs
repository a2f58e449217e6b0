/*
 * Stands in for the ad service and does nothing by itself: the show calls only write down the
 * placement, and events come when a test raises them. A test usually waits until the game has
 * asked for a film and then calls Open, Reward and Close, or Fail. Most of the other calls of the
 * interface are accepted and ignored.
 */
using MAVRO.Platform.Ads;

namespace MAVRO.Game.Tests.Ads;

/// <summary>A service that does what the test says.</summary>
public sealed class ScriptedAds : IAdMediation
{
    public event Action? RewardedVideoOpened, RewardedVideoClosed, InterstitialOpened, InterstitialClosed;
    public event Action<AdReward>? Rewarded;
    public event Action<AdError>? RewardedVideoShowFailed, InterstitialLoadFailed, InterstitialShowFailed;
    public event Action<bool>? RewardedVideoAvailabilityChanged;
    public event Action<AdImpression>? ImpressionReady;
    /// <summary>
    /// Nothing here raises this event, so subscribers are accepted and not kept.
    /// </summary>
    public event Action<string>? SegmentReceived { add { } remove { } }

    public bool IsRewardedVideoAvailable { get; set; } = true;
    public bool IsInterstitialReady { get; set; } = true;
    public string AppKey { get; private set; } = "";
    public Dictionary<string, string> MetaData { get; } = [];
    /// <summary>
    /// Rewarded films and interstitials share this list, in the order they were asked for.
    /// </summary>
    public List<string> Shown { get; } = [];

    public void SetMetaData(string key, string value) => MetaData[key] = value;
    public void SetUserId(string id) { }
    public void SetConsent(bool isGiven) { }
    public void SetSegment(AdSegment segment) { }
    public void LoadRewardedVideosManually() { }
    public void Initialize(string appKey, IReadOnlyList<string> adUnits) => AppKey = appKey;
    public void SetDebugOutput(bool isOn) { }
    public void TrackNetworkState(bool isOn) { }
    public void ValidateIntegration() { }
    public void OnApplicationPause(bool isPaused) { }
    /// <summary>
    /// The service itself never sets a limit, so a cap that shows up in a test was not its doing.
    /// </summary>
    public bool IsRewardedVideoCapped(string placement) => false;
    public bool IsInterstitialCapped(string placement) => false;
    public void LoadRewardedVideo() { }
    public void LoadInterstitial() { }
    public void ShowRewardedVideo(string placement) => Shown.Add(placement);
    public void ShowInterstitial(string placement) => Shown.Add(placement);

    /// <summary>
    /// Each of these raises one event and checks no order, so a test can also grant a reward after
    /// the close or leave the close out.
    /// </summary>
    public void Open() => RewardedVideoOpened.Raise();
    public void Reward() => Rewarded.Raise(new("", "coins", 1));
    public void Close() => RewardedVideoClosed.Raise();
    public void Fail() => RewardedVideoShowFailed.Raise(new(1, "no"));
    /// <summary>
    /// Only raises the event; IsRewardedVideoAvailable keeps its value and has to be set separately
    /// if both should agree.
    /// </summary>
    public void ChangeAvailability(bool isAvailable) => RewardedVideoAvailabilityChanged.Raise(isAvailable);
    public void TellImpression(string unit) => ImpressionReady.Raise(new() { AdUnit = unit });

    public void OpenInterstitial() => InterstitialOpened.Raise();
    public void CloseInterstitial() => InterstitialClosed.Raise();
    public void FailInterstitial() => InterstitialShowFailed.Raise(new(1, "no"));
    public void FailLoading() => InterstitialLoadFailed.Raise(new(1, "no"));
}
