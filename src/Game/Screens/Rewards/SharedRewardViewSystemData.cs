/*
 * Holds the authored table that says which view shows a reward. Both kinds of entry answer through
 * IRewardViewProvider: a pair matches on the reward type alone, a rule on type and placement
 * together. ToCombinedList joins them into the one list that is searched.
 */
using MAVRO.Economy.Rewards;
using MAVRO.UI.Navigation;

namespace MAVRO.Screens.Rewards;

/// <summary>Which view shows which reward.</summary>
public sealed class SharedRewardViewSystemData : Component
{
    [Authored] public List<RewardViewPair> DefaultViews { get; private set; } = [];

    /// <summary>For some flows only. They come before the others.</summary>
    [Authored] public List<RewardViewRule> CustomViewRules { get; private set; } = [];

    /// <summary>
    /// The order decides, because the search takes the first match: a rule for LootBox in EndRun
    /// wins there over the pair for LootBox, which still serves the other placements.
    /// </summary>
    public List<IRewardViewProvider> ToCombinedList() => [.. CustomViewRules, .. DefaultViews];
}

public interface IRewardViewProvider
{
    ViewConfigId View { get; }

    bool ShouldUseView(RewardType rewardType, RewardPlacement placement);
}

[Authored]
public sealed class RewardViewPair : IRewardViewProvider
{
    private readonly RewardType _rewardType;
    private readonly ViewConfigId _viewConfig;

    public ViewConfigId View => _viewConfig;
    public bool ShouldUseView(RewardType rewardType, RewardPlacement placement) => rewardType == _rewardType;
}

[Authored]
public sealed class RewardViewRule : IRewardViewProvider
{
    private readonly RewardType _rewardType;
    private readonly RewardPlacement _placement;
    private readonly ViewConfigId _viewConfig;

    public ViewConfigId View => _viewConfig;
    public bool ShouldUseView(RewardType rewardType, RewardPlacement placement) => (rewardType, placement) == (_rewardType, _placement);
}
