/*
 * The side of a renderer that doesn't depend on its player type, so the presenter can hold any of
 * them. Derived classes report through the protected methods, as C# lets only the declaring class
 * raise an event.
 */
namespace MAVRO.Ads.CrossPromotion.Render;

/// <summary>Shows the content of an offer.</summary>
public abstract class XPRendererBase : Component
{
    public event Action? OnLoaded, OnReachedPlayEnd;
    public event Action<string>? OnError;

    /// <summary>Whether it plays now.</summary>
    public event Action<bool>? OnPlaying;

    public bool IsPlaying { get; private set; }

    public abstract void Play();
    public abstract void Pause();
    public abstract void Reset();
    public abstract bool SupportsPlaying();
    public abstract void SetRendererMuted(bool muted);

    protected void OnRendererLoaded() => OnLoaded.Raise();
    protected void OnErrorReceived(string error) => OnError.Raise(error);
    protected void OnFinishedPlaying() => OnReachedPlayEnd.Raise();

    protected void OnPlayStateChanged(bool playing)
    {
        // Set before the event, so listeners that ask IsPlaying get the new state.
        IsPlaying = playing;
        OnPlaying.Raise(playing);
    }
}
