namespace MAVRO.Platform.Ads;

/// <summary>Brings adverts from whoever pays most. Its events come in a later frame than the call that caused them, and may come from any thread.</summary>
public interface IAdMediation
{
    event Action? RewardedVideoOpened;

    /// <summary>The player has earned the reward. May also come after <see cref="RewardedVideoClosed"/>.</summary>
    event Action<AdReward>? Rewarded;
    event Action? RewardedVideoClosed;
    event Action<AdError>? RewardedVideoShowFailed;
    event Action<bool>? RewardedVideoAvailabilityChanged;

    event Action? InterstitialOpened;
    event Action? InterstitialClosed;
    event Action<AdError>? InterstitialLoadFailed;
    event Action<AdError>? InterstitialShowFailed;

    event Action<AdImpression>? ImpressionReady;

    /// <summary>The group of players that the service counts this one to.</summary>
    event Action<string>? SegmentReceived;

    bool IsRewardedVideoAvailable { get; }
    bool IsInterstitialReady { get; }

    void SetMetaData(string key, string value);
    void SetUserId(string id);
    void SetConsent(bool isGiven);
    void SetSegment(AdSegment segment);

    /// <summary>Rewarded videos are fetched only by <see cref="LoadRewardedVideo"/>. To call before <see cref="Initialize"/>.</summary>
    void LoadRewardedVideosManually();
    void Initialize(string appKey, IReadOnlyList<string> adUnits);
    void SetDebugOutput(bool isOn);
    void TrackNetworkState(bool isOn);
    void ValidateIntegration();
    void OnApplicationPause(bool isPaused);

    bool IsRewardedVideoCapped(string placement);
    bool IsInterstitialCapped(string placement);
    void LoadRewardedVideo();
    void LoadInterstitial();
    void ShowRewardedVideo(string placement);
    void ShowInterstitial(string placement);
}
