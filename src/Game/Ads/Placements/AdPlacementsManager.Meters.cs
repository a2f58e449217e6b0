/*
 * Advances reward meters as films are watched and pays them out when claimed.
 * NotifyRewardedAdShown passes the AdPlacementID to TryUpdateAdMeterVisualizations, which adds a
 * view to the active, unfilled meters that accept it. The counts live in the profile's model;
 * ClaimAdMeterRewards sets one back to 0 and gives its rewards.
 */
using MAVRO.Analytics.Features;
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Economy.Rewards;

namespace MAVRO.Ads.Placements;

/// <summary>So many films, wherever they were watched, then a reward.</summary>
public partial class AdPlacementsManager
{
    /// <summary>Hears the id of the meter.</summary>
    public ListenerList<Action<string>> OnAdMeterProgressUpdated { get; } = new();

    public AdMeterData? GetAdsMeterData(string? meterId) => meterId == null ? null : Data?.AdMeter.GetValueOrDefault(meterId);
    public int GetCurrentMeter(AdMeterData meter) => GetCurrentMeterById(meter.Id);
    public int GetCurrentMeterById(string meterId) => Model.GetAdMeterViews(meterId);
    public void NotifyAdMeterProgress(string meterId) => OnAdMeterProgressUpdated.Raise(meterId);
    public void SendAdMeterClaimAnalyticsEvent(string meterId) => AppManagers.Analytics.LogEvent(AdMeterSharedEvent.AsClaim(meterId));
    public void SendAdMeterUnlockAnalyticsEvent(string meterId) => AppManagers.Analytics.LogEvent(AdMeterSharedEvent.AsUnlock(meterId));

    /// <summary>Nothing happens before it is full, or twice.</summary>
    public void ClaimAdMeterRewards(string meterId)
    {
        if (GetAdsMeterData(meterId) is not { } meter || GetCurrentMeter(meter) < meter.AdsRequired) return;
        // Emptied before paying, so a second claim finds 0 of, say, 5 and stops above.
        Model.ResetAdMeter(meterId);
        // Resolved once, so that the rewards added are also the ones shown.
        var rewards = meter.Rewards.ConvertAll(AppManagers.Rewards.GetAvailableReward);
        foreach (var reward in rewards) AppManagers.Rewards.AddReward(reward, RewardOrigin.AdMeter);
        NotifyAdMeterProgress(meterId);
        SystemProvider.Instance.GetSystem<RewardViewSystem>()?.ShowMultipleRewardViews(rewards, RewardPlacement.Default);
        SendAdMeterClaimAnalyticsEvent(meterId);
    }

    private void TryUpdateAdMeterVisualizations(string placementName)
    {
        // One film can advance several meters. Progress is read by meter.Id but written under the
        // dictionary key, so the two must agree.
        foreach (var (id, meter) in Data?.AdMeter ?? [])
            if (meter.IsActive && GetCurrentMeter(meter) < meter.AdsRequired && Counts(meter, placementName)) UpdateAdMeterViews(id, meter.AdsRequired);
    }

    /// <summary>
    /// A filled active list wins: a name in both lists counts. Names are compared with case.
    /// </summary>
    private static bool Counts(AdMeterData meter, string placementName) =>
        meter.ActivePlacementIds.Count > 0 ? meter.ActivePlacementIds.Contains(placementName) : !meter.InactivePlacementIds.Contains(placementName);

    private void UpdateAdMeterViews(string meterId, int required)
    {
        if (!Model.UpdateAdMeterViews(meterId, required, out var current)) return;
        // With 5 required, the step from 4 to 5 sends the unlock; at 5 the model returns false
        // above, so it isn't sent again.
        if (current == required) SendAdMeterUnlockAnalyticsEvent(meterId);
        NotifyAdMeterProgress(meterId);
    }
}
