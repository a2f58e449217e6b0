/*
 * Stands in for an advert service by showing the game's own films or a countdown card, driven by
 * the stage's frame step. A Show call makes a Showing and asks the overlay for the screen; Begin
 * fills it with a film or card once the overlay calls back, and Follow watches it each frame until
 * it closes or gives up. Events aren't raised directly but queued as notices, of which Run
 * delivers one a frame, so handlers never run inside the call that caused them, except that
 * OnApplicationPause empties the queue at once. Initialize must come before any load.
 */
using System.Globalization;
using MAVRO.Engine;
using MAVRO.Platform.Overlay;

namespace MAVRO.Platform.Ads;

/// <summary>Shows films of the game's own instead of adverts, or a card that says there are none. Nobody is paid, nothing is loaded, and all is told in the order in which a real service tells it.</summary>
public sealed class LocalAds : IAdMediation
{
    public const string RewardedVideoUnit = "rewarded_video", InterstitialUnit = "interstitial";

    /// <summary>What can't begin by then never will: something else holds the screen.</summary>
    private const double LongestWait = 5;
    /// <summary>
    /// Loading is only pretended: an advert asked for at 10.0 counts as loaded from 11.0.
    /// </summary>
    private const double LoadSeconds = 1;

    private readonly Stage _stage;
    private readonly LocalOverlay _overlay;
    /// <summary>
    /// Notices look up their event's handlers when they are delivered, not when they are queued,
    /// and keep the order in which they were added.
    /// </summary>
    private readonly Queue<Action> _notices = [];
    /// <summary>
    /// MaxValue means that no load was asked for. Any other value is the time at which loading
    /// ends, and it stays until the advert is shown, which blocks a second load.
    /// </summary>
    private double _videoLoadedAt = double.MaxValue, _interstitialLoadedAt = double.MaxValue;
    private bool _isManual, _isInitialized;
    /// <summary>
    /// The one advert that is waiting for the screen or on it, of either kind. While it is set,
    /// every further Show call is refused.
    /// </summary>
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
    /// <summary>
    /// Loading can't fail here, so handlers are not even kept.
    /// </summary>
    public event Action<AdError>? InterstitialLoadFailed { add { } remove { } }
    public event Action<AdError>? InterstitialShowFailed;
    public event Action<AdImpression>? ImpressionReady;
    public event Action<string>? SegmentReceived;

    /// <summary>None: a card stands in.</summary>
    public IFilmHouse? House { get; set; }

    /// <summary>How long a player has to look at the card.</summary>
    public float Seconds { get; set; } = 5;

    public bool IsRewardedVideoAvailable { get; private set; }
    public bool IsInterstitialReady => _isInitialized && Now >= _interstitialLoadedAt;

    private double Now => _stage.Clock.UnscaledTime;

    public void SetMetaData(string key, string value) { }
    public void SetUserId(string id) { }
    public void SetConsent(bool isGiven) { }
    /// <summary>
    /// The answer is the same whatever the segment holds.
    /// </summary>
    public void SetSegment(AdSegment segment) => _notices.Enqueue(() => SegmentReceived.Raise("local"));
    public void LoadRewardedVideosManually() => _isManual = true;

    public void Initialize(string appKey, IReadOnlyList<string> adUnits)
    {
        // Must be set before the load, which does nothing until then. Manual loading has to be
        // chosen earlier still, or the first video is fetched anyway.
        _isInitialized = true;
        if (!_isManual) LoadRewardedVideo();
    }

    public void SetDebugOutput(bool isOn) { }
    public void TrackNetworkState(bool isOn) { }
    public void ValidateIntegration() { }

    /// <summary>The player may not come back: what is known is told at once.</summary>
    public void OnApplicationPause(bool isPaused)
    {
        if (!isPaused) return;
        // Follow goes first, because it may queue a reward or a closing that the loop below then
        // delivers.
        if (_showing is { } showing) Follow(showing);
        while (_notices.TryDequeue(out var notice)) notice();
    }

    public bool IsRewardedVideoCapped(string placement) => false;
    public bool IsInterstitialCapped(string placement) => false;

    public void LoadRewardedVideo()
    {
        if (!_isInitialized || _videoLoadedAt != double.MaxValue) return;
        _videoLoadedAt = Now + LoadSeconds;
        House?.Prepare();
    }

    public void LoadInterstitial()
    {
        if (_isInitialized && _interstitialLoadedAt == double.MaxValue) _interstitialLoadedAt = Now + LoadSeconds;
    }

    public void ShowRewardedVideo(string placement)
    {
        if (!IsRewardedVideoAvailable || _showing != null)
        {
            Refuse(isRewarded: true, "No advert is loaded.");
            return;
        }
        // Availability and load time are both reset: with the old time left in place, Run would
        // report the video as available again in the next frame, and no new load could begin.
        SetAvailable(false);
        _videoLoadedAt = double.MaxValue;
        Open(placement, isRewarded: true);
    }

    public void ShowInterstitial(string placement)
    {
        if (!IsInterstitialReady || _showing != null)
        {
            Refuse(isRewarded: false, "No advert is loaded.");
            return;
        }
        _interstitialLoadedAt = double.MaxValue;
        Open(placement, isRewarded: false);
    }

    /// <summary>
    /// Refusals are queued like all else, so a caller hears of a failure only after its Show call
    /// has returned.
    /// </summary>
    private void Refuse(bool isRewarded, string why) =>
        _notices.Enqueue(() => (isRewarded ? RewardedVideoShowFailed : InterstitialShowFailed).Raise(new(1, why)));

    private void Open(string placement, bool isRewarded)
    {
        var showing = _showing = new(placement, isRewarded) { Start = Now };
        // The overlay may call back after this showing was given up, or after another took its
        // place. The comparison then yields null, and nothing opens.
        _overlay.Open(() => showing == _showing ? Begin(showing) : null);
    }

    /// <summary>Only what has really begun is told to have opened.</summary>
    private IOverlay? Begin(Showing showing)
    {
        try { showing.Film = House?.Begin(showing.IsRewarded); }
        catch (Exception e)
        {
            // A film that fails is reported and given up as a failed show. No card takes its
            // place, and neither opening nor impression is told.
            _stage.Failed(null, e);
            GiveUp(showing, "The film didn't begin.");
            return null;
        }
        // Counted anew from here, so that time spent waiting for the screen doesn't shorten the
        // countdown.
        showing.Start = Now;
        if (showing.Film == null) MakeCard(showing);
        _notices.Enqueue(() => (showing.IsRewarded ? RewardedVideoOpened : InterstitialOpened).Raise());
        _notices.Enqueue(() => ImpressionReady.Raise(new()
        {
            AuctionId = Guid.NewGuid().ToString("N"),
            AdUnit = showing.IsRewarded ? RewardedVideoUnit : InterstitialUnit,
            AdNetwork = "local",
            Placement = showing.Placement,
            Revenue = 0,
        }));
        return showing.Film ?? (IOverlay?)showing.Card;
    }

    private void MakeCard(Showing showing)
    {
        // The text is empty only until Follow first calls Count.
        showing.Card = new(_overlay.Translate("Stand-in for an advert"), "");
        showing.Card.AddButton(_overlay.Translate(showing.IsRewarded ? "Close without a reward" : "Close"), isMain: false, showing.Card.Close);
    }

    private void GiveUp(Showing showing, string why)
    {
        _showing = null;
        Refuse(showing.IsRewarded, why);
        // Runs after the showing is cleared, so that the next rewarded video loads after a failure
        // as it does after a closing. Interstitials must be asked for each time.
        LoadNext(showing);
    }

    private void LoadNext(Showing showing)
    {
        if (showing.IsRewarded && !_isManual) LoadRewardedVideo();
    }

    private void Run()
    {
        // The check for availability keeps this from being announced every frame once the load
        // time has passed.
        if (!IsRewardedVideoAvailable && Now >= _videoLoadedAt) SetAvailable(true);
        if (_notices.TryDequeue(out var notice)) notice(); // one a frame, as calls from elsewhere come
        if (_showing is { } showing) Follow(showing);
    }

    private void Follow(Showing showing)
    {
        // Neither film nor card means that Begin hasn't run yet. Past this block one of them is
        // there, which the check for closing relies on.
        if (showing is { Film: null, Card: null })
        {
            if (Now - showing.Start > LongestWait) GiveUp(showing, "Something else has the screen.");
            return;
        }
        if (showing.Card is { } card) Count(showing, card);
        // Comes before the check for closing: an advert that ended and closed since the last frame
        // still earns its reward, and the reward is queued ahead of the closing.
        if (showing is { IsRewarded: true, IsSeen: true, IsRewardGiven: false })
        {
            showing.IsRewardGiven = true;
            _notices.Enqueue(() => Rewarded.Raise(new(showing.Placement, "reward", 1)));
        }
        if (showing.Film?.IsOpen ?? showing.Card!.IsOpen) return;
        _showing = null;
        _notices.Enqueue(() => (showing.IsRewarded ? RewardedVideoClosed : InterstitialClosed).Raise());
        LoadNext(showing);
    }

    private void Count(Showing showing, LocalCard card)
    {
        // Rounded up, so 1.2 seconds into 5 leaves 3.8 and shows 4, and 0 appears only when the
        // full time is over.
        var left = (int)Math.Ceiling(Seconds - (Now - showing.Start));
        // The text changes only when the whole number does. A closed card stops counting, so
        // closing it early can't earn the reward afterwards.
        if (left == showing.Left || !card.IsOpen) return;
        showing.Left = left;
        var text = (left > 0, showing.IsRewarded) switch
        {
            (true, _) => "This program shows no adverts.\n{0} seconds to go.",
            (_, true) => "This program shows no adverts.\nThe reward is yours.",
            _ => "This program shows no adverts.",
        };
        card.Text.Text = string.Format(CultureInfo.InvariantCulture, _overlay.Translate(text), left);
        // Button 0 is the one that MakeCard added. Its warning about the lost reward no longer
        // holds.
        if (left <= 0 && showing.IsRewarded) card.SetButton(0, _overlay.Translate("Close"));
    }

    private void SetAvailable(bool isAvailable)
    {
        IsRewardedVideoAvailable = isAvailable;
        // The property changes at once, the event follows from the queue, so a handler may find
        // the property already changed again.
        _notices.Enqueue(() => RewardedVideoAvailabilityChanged.Raise(isAvailable));
    }

    private sealed class Showing(string placement, bool isRewarded)
    {
        public string Placement => placement;
        public bool IsRewarded => isRewarded;
        public IFilm? Film { get; set; }
        public LocalCard? Card { get; set; }
        public double Start { get; set; }
        /// <summary>
        /// The lowest number marks a count that hasn't begun; it differs from any real count, so
        /// the first one is written to the card.
        /// </summary>
        public int Left { get; set; } = int.MinValue;
        public bool IsRewardGiven { get; set; }
        /// <summary>
        /// The film decides if there is one. Otherwise the countdown must have begun and reached 0;
        /// without the second test the starting value would pass as finished.
        /// </summary>
        public bool IsSeen => Film?.IsSeen ?? Left <= 0 && Left != int.MinValue;
    }
}
