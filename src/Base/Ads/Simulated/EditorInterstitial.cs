/*
 * Wraps an EditorAd as an interstitial: PresentAd starts the card, and its events are passed first
 * to the base class and then to the callbacks from the provider.
 */
using MAVRO.Base.Logging;

namespace MAVRO.Base.Ads.Simulated;

public sealed class EditorInterstitial : AbstractInterstitial
{
    private readonly EditorAd _ad;

    public EditorInterstitial(
        Log logger, IInterstitialListener? listener, string placementName, float duration, float closeDelay, float failureRate,
        int canvasSortOrder, Action? onShown, Action? onClosed)
        : base(logger, placementName, listener)
    {
        // No opening delay, and a failed card stays until the key is pressed.
        _ad = new(duration, failureRate, 0, closeDelay, EditorAdConfiguration.WatchFailureType.ManualClose, new(1, 0, 1, 0.8f), "Interstitial", canvasSortOrder);
        _ad.OnShow += OnInterstitialShown;
        // A null callback is harmless here: adding null to an event leaves it unchanged.
        _ad.OnShow += onShown;
        _ad.OnClosed += OnInterstitialClosed;
        _ad.OnClosed += onClosed;
    }

    public override void Dispose() { }
    protected override void PresentAd() => _ad.Show();
}
