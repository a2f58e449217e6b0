/*
 * Makes the offer only if the mode allows revives and at least one way, keys or an advert, is
 * open. Each way has its own first run, and adverts also need a network and a placement below its
 * cap.
 */
using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Run.GameModes;

namespace MAVRO.Run.Revive;

/// <summary>Decides after a crash whether there is a way back, and what it costs.</summary>
public static class ReviveOffer
{
    /// <summary>None: the run is over.</summary>
    public static RunReviveStateInfo? Make(ReviveSystem revives)
    {
        var (runs, rules) = (AppManagers.CoreRunner, AppManagers.Scenes.GetInfo<GameModeInfo>()?.Entry.ReviveData);
        if (rules is not { AllowRevives: true }) return null;
        var times = GameDataManager.Instance.RunConfiguration?.ReviveTime ?? new();
        // Asking for the price can also change it, as a short run has its own.
        var (cost, run) = (revives.GetReviveCost(runs.RunSessionData.PlayTime), AppManagers.Profiles.Current.Stats.CurrentRun);
        var forKeys = cost <= rules.KeyCostCap && run >= times.FirstAllowedRunForKeysRevive;
        var forAds = AppCore.Network.IsAvailable
            && run >= times.FirstAllowedRunForAdsRevive
            && !AppManagers.AdPlacements.IsAdPlacementCapped(AdPlacementOptionsId.ReviveWithAdsID);
        if (!forKeys && !forAds) return null;
        // Hint and bonus are prepared only once an offer is certain, so a refusal draws no
        // rewards.
        revives.SelectReviveHint();
        return new(revives.CreateActiveBonus()) { ReviveForKeys = forKeys, ReviveForAds = forAds, KeyCost = cost, CurrentKeys = runs.GetAvailableKeysForUse() };
    }
}
