using MAVRO.Economy.Rewards;
using MAVRO.LiveEvents.SeasonHunt;
using MAVRO.UI.Navigation;

namespace MAVRO.Screens.Season;

/// <summary>What a rung asks of its ladder.</summary>
public interface ISeasonHuntPanel
{
    SeasonHuntTierVisualState GetTierVisualState(int tierIndex);
    bool IsTierDisplayedAsCurrent(int tierIndex);
    void HandleTryClaimReward(SeasonHuntTierWidget widget);
    void HandleTrySkipTier();
}

/// <summary>Shows the ladder for a while as it was.</summary>
public interface ITierVisualOverride
{
    /// <returns>Default: as it is.</returns>
    SeasonHuntTierVisualState GetTierVisualStateOverride(int tierIndex);
    bool IsTierDisplayedAsCurrent(int tierIndex);
    void HandleTierWidgetBuilt(SeasonHuntTierWidget widget);
}

public sealed class SeasonHuntPanelStateInfo : StateInfo
{
    /// <summary>The ladder opens at this prize.</summary>
    public RewardItemData? AutoScrollReward { get; set; }
}
