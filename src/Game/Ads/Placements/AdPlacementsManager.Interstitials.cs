/*
 * Judges whether an unrequested film may come now and holds created adverts by location.
 * InterstitialsHelper asks ShouldShowInterstitial and, once a film is shown, reports it to
 * InterstitialShownAt, which feeds the counts and the time the next answer depends on. Preloading
 * requests an advert and, on success, creates it with this manager as listener. When it closes or
 * fails, ReloadAll asks for the four locations again.
 */
using MAVRO.App.Core;
using MAVRO.Base.Ads;
using MAVRO.Base.Ads.Requests;
using MAVRO.Economy.Conditions;

namespace MAVRO.Ads.Placements;

/// <summary>Films that nobody asked for: whether one may come, and one kept ready for each place.</summary>
public partial class AdPlacementsManager : IInterstitialListener
{
    /// <summary>Where the game data says nothing.</summary>
    private static readonly InterstitialsGlobalCapData _usualCap = new() { SessionCap = UNCAPPED, DailyCap = 30, MinInterval = 120 };

    /// <summary>
    /// An entry appears after a successful response and is removed when a new request starts, so a
    /// missing key means nothing is ready.
    /// </summary>
    public Dictionary<InterstitialLocation, AbstractInterstitial> InterstitialStatus { get; } = [];

    public InterstitialPlacementData? GetInterstitialPlacement(string id) =>
        Data?.InterstitialsData?.InterstitialPlacements.Find(placement => placement.ID.Equals(id, StringComparison.OrdinalIgnoreCase));

    /// <param name="placementId">The name of an <see cref="InterstitialLocation"/>.</param>
    public bool ShouldShowInterstitial(string placementId)
    {
        if (GetInterstitialPlacement(placementId) is not { } placement) return false;
        var (cap, views) = (GetInsterstitialGlobalCapData(), Model.InterstitialViews);
        // Either limit at 0 forbids films outright; -1 is let through by IsReached.
        if (cap is { DailyCap: ALWAYS_CAPPED } or { SessionCap: ALWAYS_CAPPED }) return false;
        if (IsReached(cap.DailyCap, views.DailyShowCount) || IsReached(cap.SessionCap, views.SessionShowCount)) return false;
        var seconds = (AppCore.Time.ClientTime - views.LastTimeShown).TotalSeconds;
        // A placement's interval replaces the global one, even if shorter. With 0 there and 120 in
        // the cap, 90 seconds are refused and 120 pass. If the clock was set back, seconds is
        // negative and this wait is skipped.
        if (seconds > 0 && seconds < (placement.MinInterval != 0 ? placement.MinInterval : cap.MinInterval)) return false;
        // IsAdPlacementCapped draws against the probability, so two calls in a row may differ.
        return !IsAdPlacementCapped(placement, seconds) && RequirementsFactory.Validate(placement.InterstitialRequirements, defaultValue: true);
    }

    public void PreloadMainMenuInterstitials() => PreloadInterstitialLocation(InterstitialLocation.ReturnToMain);

    public void PreloadRunInterstitials()
    {
        // Belongs to the run because MainMenuInterstitialsControl picks it when the previous view
        // was the end of a run.
        PreloadInterstitialLocation(InterstitialLocation.ReturnFromRun);
        PreloadInterstitialLocation(InterstitialLocation.BeforeEndRun);
        PreloadInterstitialLocation(InterstitialLocation.BeforeReRun);
    }

    public void ReloadInterstitialLocation(InterstitialLocation location) => PreloadInterstitialLocation(location);

    public void PreloadInterstitialLocation(InterstitialLocation location)
    {
        var name = location.ToString();
        if (!AdManager.Instance.IsInitialized || GetInterstitialPlacement(name) is not { } placement) return;
        if (placement is { DailyCap: ALWAYS_CAPPED, SessionCap: ALWAYS_CAPPED }) return;
        if (!RequirementsFactory.Validate(placement.InterstitialRequirements, defaultValue: true)) return;
        var status = InterstitialStatus.GetValueOrDefault(location)?.Status;
        // An advert that is neither shown nor failed is kept. The enum needs its namespace here,
        // since the dictionary property has the same name.
        if (status is not (null or Base.Ads.InterstitialStatus.Success or Base.Ads.InterstitialStatus.Failure)) return;
        InterstitialStatus.Remove(location);
        OnInterstitialRequested.Raise(name);
        AdManager.Instance.RequestInterstitial(name, RequestType.Multiple, new(), response =>
        {
            if (response.Status != ResponseStatus.Success) return;
            if (AdManager.Instance.CreateInterstitial(name, this) is { } ready) InterstitialStatus[location] = ready;
        });
    }

    /// <summary>
    /// Counts for the places together, as the global caps do.
    /// </summary>
    public void InterstitialShownAt(string location, DateTime time) => Model.InterstitialShownAt(time);

    public void OnInterstitialClosed(InterstitialStatus status) => ReloadAll();
    public void OnInterstitialWatchFailure() => ReloadAll();

    /// <summary>
    /// The order of GlobalCaps decides when several fit; with no data or no match, _usualCap
    /// applies.
    /// </summary>
    private static InterstitialsGlobalCapData GetInsterstitialGlobalCapData() =>
        Data?.InterstitialsData?.GlobalCaps.Find(cap => RequirementsFactory.Validate(cap.Requirements, defaultValue: true)) ?? _usualCap;

    /// <summary>
    /// Locations whose advert is still waiting are left alone by the status check in
    /// PreloadInterstitialLocation.
    /// </summary>
    private void ReloadAll()
    {
        ReloadInterstitialLocation(InterstitialLocation.ReturnFromRun);
        ReloadInterstitialLocation(InterstitialLocation.ReturnToMain);
        ReloadInterstitialLocation(InterstitialLocation.BeforeEndRun);
        ReloadInterstitialLocation(InterstitialLocation.BeforeReRun);
    }
}
