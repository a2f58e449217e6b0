namespace MAVRO.Base.Ads;

/// <summary>An advert between two steps of the game.</summary>
public interface IContinuationAd
{
    void RequestAd(InterstitialLocation location, RequestType type, CancellationTokenSource source);
    void Play(string placementName);
}

/// <summary>Shows nothing: the game goes on at once.</summary>
public sealed class NullContinuationAd(Action? onSuccess = null) : IContinuationAd
{
    public void RequestAd(InterstitialLocation location, RequestType type, CancellationTokenSource source) { }
    public void Play(string placementName) => onSuccess?.Invoke();
}
