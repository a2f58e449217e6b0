using MAVRO.Base.Ads.Providers;
using MAVRO.Base.Logging;
using MAVRO.Base.Singletons;

namespace MAVRO.Base.Ads.Requests;

/// <summary>Keeps the advert services running, frame by frame.</summary>
public sealed class AdRequestManager : SingletonComponent<AdRequestManager>
{
    private SynchronizationContext? _mainThread;
    private BaseAdService? _rewardedAds, _interstitials;

    /// <summary>Brings whether the player has left for a while.</summary>
    public event Action<bool>? OnApplicationPauseEvent;

    /// <summary>The last chance to tell what an advert has earned: afterwards the game is saved.</summary>
    public event Action? OnApplicationQuitEvent;

    public AdDispatcher Dispatcher { get; private set; } = new();

    public void Init(Log logger)
    {
        (_mainThread, Dispatcher) = (SynchronizationContext.Current, new());
        SceneObject.SetSiblingIndex(0); // hears that the player quits before those who save
        _rewardedAds = Utils.FindValidInstance<BaseRewardedAdService>(logger);
        _interstitials = Utils.FindValidInstance<BaseInterstitialAdService>(logger);
    }

    public void EnqueueRewardedAd(AdRequest request) => Enqueue(_rewardedAds, request);
    public void EnqueueInterstitial(AdRequest request) => Enqueue(_interstitials, request);

    /// <summary>At once for callers on the main thread, else in the next frame.</summary>
    public void Bring(Action news)
    {
        if (_mainThread == null || Stage.IsMainThread) news();
        else _mainThread.Post(_ => news(), null);
    }

    protected override void OnUpdate()
    {
        Dispatcher.RunNext();
        _rewardedAds?.Update();
        _interstitials?.Update();
    }

    protected override void OnPause(bool paused) => OnApplicationPauseEvent.Raise(paused);

    protected override void OnQuit()
    {
        OnApplicationQuitEvent.Raise();
        while (Dispatcher.RunNext()) { }
    }

    /// <summary>Without a service there is no advert: whoever asks hears so, as when one is late.</summary>
    private void Enqueue(BaseAdService? service, AdRequest request)
    {
        if (service != null) service.EnqueueRequest(request);
        else Dispatcher.Enqueue(() => { if (!request.CheckCancel()) request.OnResponse(new()); });
    }
}
