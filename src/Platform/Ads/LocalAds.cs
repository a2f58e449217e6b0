using System.Globalization;
using MAVRO.Engine;
using MAVRO.Platform.Overlay;

namespace MAVRO.Platform.Ads;

/// <summary>Stands in for the adverts: a card that says so, counts down and gives the reward. Nobody is paid, nothing is loaded, and all is told in the order in which a real service tells it.</summary>
public sealed class LocalAds : IAdMediation
{
    public const string RewardedVideoUnit = "rewarded_video", InterstitialUnit = "interstitial";

    private const double LoadSeconds = 1;

    private readonly Stage _stage;
    private readonly LocalOverlay _overlay;
    private readonly Queue<Action> _notices = [];
    private double _videoLoadedAt = double.MaxValue, _interstitialLoadedAt = double.MaxValue;
    private bool _isManual, _isInitialized;
    private Showing? _showing;

    public LocalAds(Stage stage)
    {
        (_stage, _overlay) = (stage, stage.Part<LocalOverlay>());
        stage.Join(FrameStep.Updates, Run);
    }

    public event Action? RewardedVideoOpened;
    public event Action<AdReward>? Rewarded;
    public event Action? RewardedVideoClosed;
    public event Action<AdError>? RewardedVideoShowFailed;
    public event Action<bool>? RewardedVideoAvailabilityChanged;
    public event Action? InterstitialOpened;
    public event Action? InterstitialClosed;
    public event Action<AdError>? InterstitialLoadFailed { add { } remove { } }
    public event Action<AdError>? InterstitialShowFailed;
    public event Action<AdImpression>? ImpressionReady;
    public event Action<string>? SegmentReceived;

    /// <summary>How long a player has to look.</summary>
    public float Seconds { get; set; } = 5;

    public bool IsRewardedVideoAvailable { get; private set; }
    public bool IsInterstitialReady => _isInitialized && Now >= _interstitialLoadedAt;

    private double Now => _stage.Clock.UnscaledTime;

    public void SetMetaData(string key, string value) { }
    public void SetUserId(string id) { }
    public void SetConsent(bool isGiven) { }
    public void SetSegment(AdSegment segment) => _notices.Enqueue(() => SegmentReceived.Raise("local"));
    public void LoadRewardedVideosManually() => _isManual = true;

    public void Initialize(string appKey, IReadOnlyList<string> adUnits)
    {
        _isInitialized = true;
        if (!_isManual) LoadRewardedVideo();
    }

    public void SetDebugOutput(bool isOn) { }
    public void TrackNetworkState(bool isOn) { }
    public void ValidateIntegration() { }
    public void OnApplicationPause(bool isPaused) { }

    public bool IsRewardedVideoCapped(string placement) => false;
    public bool IsInterstitialCapped(string placement) => false;

    public void LoadRewardedVideo()
    {
        if (_isInitialized && _videoLoadedAt == double.MaxValue) _videoLoadedAt = Now + LoadSeconds;
    }

    public void LoadInterstitial()
    {
        if (_isInitialized && _interstitialLoadedAt == double.MaxValue) _interstitialLoadedAt = Now + LoadSeconds;
    }

    public void ShowRewardedVideo(string placement)
    {
        if (!IsRewardedVideoAvailable || _showing != null)
        {
            _notices.Enqueue(() => RewardedVideoShowFailed.Raise(new(1, "No advert is loaded.")));
            return;
        }
        SetAvailable(false);
        _videoLoadedAt = double.MaxValue;
        _showing = new(placement, IsRewarded: true);
        _overlay.Open(MakeCard);
    }

    public void ShowInterstitial(string placement)
    {
        if (!IsInterstitialReady || _showing != null)
        {
            _notices.Enqueue(() => InterstitialShowFailed.Raise(new(1, "No advert is loaded.")));
            return;
        }
        _interstitialLoadedAt = double.MaxValue;
        _showing = new(placement, IsRewarded: false);
        _overlay.Open(MakeCard);
    }

    private LocalCard MakeCard()
    {
        var showing = _showing!;
        showing.Start = Now;
        showing.Card = new(_overlay.Translate("Stand-in for an advert"), "");
        showing.Card.AddButton(_overlay.Translate(showing.IsRewarded ? "Close without a reward" : "Close"), isMain: false, Close);
        _notices.Enqueue(() => (showing.IsRewarded ? RewardedVideoOpened : InterstitialOpened).Raise());
        _notices.Enqueue(() => ImpressionReady.Raise(new()
        {
            AuctionId = Guid.NewGuid().ToString("N"),
            AdUnit = showing.IsRewarded ? RewardedVideoUnit : InterstitialUnit,
            AdNetwork = "local",
            Placement = showing.Placement,
            Revenue = 0,
        }));
        return showing.Card;
    }

    private void Run()
    {
        if (!IsRewardedVideoAvailable && Now >= _videoLoadedAt) SetAvailable(true);
        if (_notices.TryDequeue(out var notice)) notice(); // one a frame, as calls from elsewhere come
        if (_showing is { Card: { } card } showing) Show(showing, card);
    }

    private void Show(Showing showing, LocalCard card)
    {
        var left = (int)Math.Ceiling(Seconds - (Now - showing.Start));
        if (left == showing.Left) return;
        showing.Left = left;
        var text = left > 0 ? "This program shows no adverts.\n{0} seconds to go." : showing.IsRewarded ? "This program shows no adverts.\nThe reward is yours." : "This program shows no adverts.";
        card.Text.Text = string.Format(CultureInfo.InvariantCulture, _overlay.Translate(text), left);
        if (left > 0 || !showing.IsRewarded || showing.IsRewardGiven) return;
        showing.IsRewardGiven = true;
        card.SetButton(0, _overlay.Translate("Close"));
        _notices.Enqueue(() => Rewarded.Raise(new(showing.Placement, "reward", 1)));
    }

    private void Close()
    {
        var showing = _showing!;
        showing.Card!.Close();
        _showing = null;
        _notices.Enqueue(() => (showing.IsRewarded ? RewardedVideoClosed : InterstitialClosed).Raise());
        if (showing.IsRewarded && !_isManual) LoadRewardedVideo();
    }

    private void SetAvailable(bool isAvailable)
    {
        IsRewardedVideoAvailable = isAvailable;
        _notices.Enqueue(() => RewardedVideoAvailabilityChanged.Raise(isAvailable));
    }

    private sealed record Showing(string Placement, bool IsRewarded)
    {
        public LocalCard? Card { get; set; }
        public double Start { get; set; }
        public int Left { get; set; } = int.MinValue;
        public bool IsRewardGiven { get; set; }
    }
}
