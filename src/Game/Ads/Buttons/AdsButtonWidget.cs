/*
 * Plays a rewarded advert on a click and reports how it went. Request begins a watch,
 * ShowWhenReady waits for an advert and shows it, and the service's callbacks queue their news for
 * OnUpdate, which raises the events on its own thread. _isWatching marks the watch under way, and
 * _wasRewarded decides whether End reports success or failure. Initialize must come before the
 * first click, since it sets the service and the placement.
 */
using MAVRO.App;
using MAVRO.Platform;
using MAVRO.Platform.Ads;
using MAVRO.UI.Controls;

namespace MAVRO.Ads.Buttons;

/// <summary>A button that gives something for watching an advert. It hides where none may be shown.</summary>
public sealed class AdsButtonWidget : Component
{
    /// <summary>Real seconds to wait for an advert that is still being fetched.</summary>
    private const float LongestRequest = 8;

    [Authored] private MAVROButton _button;
    private readonly Queue<Action> _news = [];
    private IAdMediation? _ads;
    private string _placement = "";
    private bool _isWatching, _wasRewarded;

    public event Action? OnAdRequestedManually, OnAdStarted, OnWatchedAdSuccess, OnWatchedAdFailure, OnAdRequestFailure;

    public void Initialize(string placement)
    {
        // Initialize may be called again for another placement; with the old handlers still
        // attached, one click would call Request twice.
        StopListening();
        (_placement, _ads) = (placement, Stage.Current.Part<PlatformServices>().Ads);
        SceneObject.Active = !AppManagers.AdPlacements.IsAdPlacementCapped(placement);
        _button.OnClick += Request;
        _ads.RewardedVideoOpened += NoteOpened;
        _ads.Rewarded += NoteReward;
        _ads.RewardedVideoClosed += NoteClosed;
        _ads.RewardedVideoShowFailed += NoteFailure;
        if (!_ads.IsRewardedVideoAvailable) _ads.LoadRewardedVideo();
    }

    public void Hide() => SceneObject.Active = false;

    /// <summary>Presses it by code.</summary>
    public void FakeClick() => _button.FakeClick();

    protected override void OnDestroyed() => StopListening();

    /// <summary>The service may speak from any thread.</summary>
    protected override void OnUpdate()
    {
        while (true)
        {
            Action news;
            // The lock covers only the taking out. The news runs outside it, so a service thread
            // that wants to add more isn't held up by listeners.
            lock (_news)
                if (!_news.TryDequeue(out news!)) return;
            news();
        }
    }

    private void StopListening()
    {
        _button.OnClick -= Request;
        // Null until the first Initialize, which itself calls this method before it has a service.
        if (_ads == null) return;
        _ads.RewardedVideoOpened -= NoteOpened;
        _ads.Rewarded -= NoteReward;
        _ads.RewardedVideoClosed -= NoteClosed;
        _ads.RewardedVideoShowFailed -= NoteFailure;
    }

    private void Request()
    {
        if (_isWatching) return;
        (_isWatching, _wasRewarded) = (true, false);
        AppManagers.AdPlacements.NotifyRewardedAdRequested(_placement);
        OnAdRequestedManually.Raise();
        Run(ShowWhenReady());
    }

    private IEnumerator<Wait> ShowWhenReady()
    {
        var since = Stage.Current.Clock.UnscaledTime;
        while (!_ads!.IsRewardedVideoAvailable)
        {
            // A wait begun at second 100 still goes on at 108 and ends with the first frame after
            // it. Clearing _isWatching lets the button be pressed again.
            if (Stage.Current.Clock.UnscaledTime - since > LongestRequest)
            {
                _isWatching = false;
                OnAdRequestFailure.Raise();
                yield break;
            }
            yield return Wait.NextFrame;
        }
        _ads.ShowRewardedVideo(_placement);
    }

    private void NoteOpened() => Note(() => OnAdStarted.Raise());
    private void NoteReward(AdReward _) => Note(() => _wasRewarded = true);
    private void NoteFailure(AdError _) => Note(End);

    /// <summary>The reward may still be on its way.</summary>
    private void NoteClosed() => Note(() => Run(EndSoon()));

    private IEnumerator<Wait> EndSoon()
    {
        // Waits at most 30 frames and stops as soon as the reward is noted. A reward that comes
        // later finds the watch ended and is passed over.
        for (var i = 0; i < 30 && !_wasRewarded; i++) yield return Wait.NextFrame;
        End();
    }

    private void End()
    {
        // Cleared before the events, so that a listener may start the next watch at once.
        _isWatching = false;
        if (_wasRewarded) AppManagers.AdPlacements.NotifyRewardedAdVisualized(_placement);
        if (_wasRewarded) OnWatchedAdSuccess.Raise();
        else OnWatchedAdFailure.Raise();
    }

    /// <summary>Other buttons may have asked: what isn't about this one is passed over.</summary>
    private void Note(Action news)
    {
        // _isWatching is read when the news is run and not when it is queued, so news still
        // waiting when a watch ends is dropped.
        lock (_news) _news.Enqueue(() => { if (_isWatching) news(); });
    }
}
