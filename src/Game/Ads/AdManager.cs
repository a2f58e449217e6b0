/*
 * Hands the player's id, consent and segment to the advert service and keeps track of whether an
 * advert is open. The service's opening and closing events go through Bring to Set, which updates
 * IsAdPlaying and raises the matching event. Initialize must run on the main thread, because it
 * keeps that thread's context for later callbacks.
 */
using MAVRO.Base.Logging;
using MAVRO.Platform.Ads;

namespace MAVRO.Ads;

/// <summary>Tells the advert service whom it plays for, and the game whether an advert has the screen.</summary>
public sealed class AdManager
{
    private IAdMediation? _ads;

    public static AdManager Instance { get; } = new();

    public event Action? OnAnyAdOpened;
    public event Action? OnAnyAdClosed;

    public bool IsAdPlaying { get; private set; }

    public void Initialize(IAdMediation ads, string userId, AdUserData user, AdSegment segment)
    {
        // Subscribing to the same service again would raise each event twice for one advert.
        if (ads == _ads)
        {
            EngineLog.Warning("Cannot initialize the ad system twice");
            return;
        }
        _ads = ads;
        ads.SetUserId(userId);
        ads.SetConsent(user.MayBeIdentified);
        ads.SetSegment(segment);
        var mainThread = SynchronizationContext.Current;
        ads.RewardedVideoOpened += () => Bring(mainThread, isPlaying: true);
        ads.InterstitialOpened += () => Bring(mainThread, isPlaying: true);
        ads.RewardedVideoClosed += () => Bring(mainThread, isPlaying: false);
        ads.InterstitialClosed += () => Bring(mainThread, isPlaying: false);
    }

    /// <summary>The service may speak on any thread.</summary>
    private void Bring(SynchronizationContext? mainThread, bool isPlaying)
    {
        // With no context, or already on it, the change happens at once; otherwise it is posted
        // and takes effect later.
        if (mainThread == null || mainThread == SynchronizationContext.Current) Set(isPlaying);
        else mainThread.Post(_ => Set(isPlaying), null);
    }

    private void Set(bool isPlaying)
    {
        // Set before the event, so that listeners already read the new state.
        IsAdPlaying = isPlaying;
        (isPlaying ? OnAnyAdOpened : OnAnyAdClosed).Raise();
    }
}
