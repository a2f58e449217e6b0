using MAVRO.Economy.Rewards;
using MAVRO.UI.Navigation;

namespace MAVRO.Screens.Rewards;

/// <summary>What a <see cref="RewardDetailsWidget"/> shows.</summary>
public sealed class RewardDetailsStateInfo : StateInfo
{
    public RewardItemData? Reward { get; set; }

    /// <summary>None: that of the reward.</summary>
    public int? Multiplier { get; set; }
}
