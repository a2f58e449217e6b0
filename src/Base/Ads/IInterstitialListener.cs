namespace MAVRO.Base.Ads;

/// <summary>Hears how an advert ended: one of the two, in a later frame than the call that played it.</summary>
public interface IInterstitialListener
{
    void OnInterstitialClosed(InterstitialStatus status);

    /// <summary>It could not be shown.</summary>
    void OnInterstitialWatchFailure();
}
