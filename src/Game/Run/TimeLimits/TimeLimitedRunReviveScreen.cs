using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.Economy.Rewards;
using MAVRO.Events;
using MAVRO.Run.GameModes;
using MAVRO.Run.Revive;

namespace MAVRO.Run.TimeLimits;

/// <summary>Offers more time for an advert, once in a run.</summary>
public sealed class TimeLimitedRunReviveScreen : RunReviveSingleAwardScreen
{
    protected override AdPlacementOptionsId AdPlacement => AdPlacementOptionsId.ExtraTimeForAd;
    protected override VantorEvent GetDismissEvent() => EventProvider.State_TLR_RunEndedDueToTime;
    protected override bool ShouldRaiseAdEvents => false;

    /// <summary>The name may tell how much time comes with it.</summary>
    protected override string GetBonusName(RewardItemData reward)
    {
        var seconds = AppManagers.Scenes.GetInfo<TimeLimitedRunInfo>()?.ExtraTimeForAd.ToString("0", AppManagers.Localization.CurrentCulture);
        return base.GetBonusName(reward).Replace("{0}", seconds, StringComparison.Ordinal);
    }
}
