using MAVRO.Base.Ads;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Ads.Interstitials;

/// <summary>Decides on its screen when a film may come that nobody asked for.</summary>
public abstract class InterstitialsControl : Component
{
    /// <summary>Nobody who comes from there is bothered.</summary>
    [Authored] private string[] _viewsIdsToIgnoreInterstitials = [];

    /// <summary>The views over which an advert may come.</summary>
    [Authored] private string[] _viewIdsToCheck = [];

    private readonly InterstitialsHelper _interstitialsHelper = new();
    private bool _ignoreInterstitials;

    protected static NavigationManager? Navigation => UIManager.Instance?.NavigationManager;

    public abstract InterstitialLocation GetInterstitialLocation();

    /// <returns>One is on its way. <see cref="AdManager.OnAnyAdClosed"/> tells when it is over.</returns>
    public bool AttemptShowInterstitial()
    {
        if (_ignoreInterstitials || Navigation is not { HasCurrentView: true, HasNavigationQueued: false } navigation) return false;
        return _viewIdsToCheck.Contains(navigation.CurrentViewId) && _interstitialsHelper.TryShowInterstitial(GetInterstitialLocation());
    }

    public void HandleNavigationManagerGoBack()
    {
        _ignoreInterstitials = false;
        if (_viewsIdsToIgnoreInterstitials.Length == 0 || Navigation is not { } navigation || navigation.GetLastVisitedViewIds(2) is not { Count: > 0 } last) return;
        _ignoreInterstitials = last.Exists(_viewsIdsToIgnoreInterstitials.Contains)
            || navigation.CurrentViewContext is { } current && _viewsIdsToIgnoreInterstitials.Contains(current.ViewConfigId, StringComparer.OrdinalIgnoreCase);
    }
}

public sealed class MainMenuInterstitialsControl : InterstitialsControl
{
    public override InterstitialLocation GetInterstitialLocation()
    {
        var comesFromRun = ViewConfigIds.UiEndRunView.Equals(Navigation?.GetPreviousViewId(), StringComparison.OrdinalIgnoreCase);
        return comesFromRun ? InterstitialLocation.ReturnFromRun : InterstitialLocation.ReturnToMain;
    }
}

public sealed class EndRunInterstitialsControl : InterstitialsControl
{
    private bool _requestedReRun;

    /// <summary>The player runs again at once.</summary>
    public void SetRequestedReRun(bool isRequested) => _requestedReRun = isRequested;

    public override InterstitialLocation GetInterstitialLocation() => _requestedReRun ? InterstitialLocation.BeforeReRun : InterstitialLocation.BeforeEndRun;
}
