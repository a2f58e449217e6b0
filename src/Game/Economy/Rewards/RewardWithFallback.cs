using MAVRO.Base.Json;

namespace MAVRO.Economy.Rewards;

/// <summary>A reward, and what is given where the player has it already.</summary>
public sealed class RewardWithFallback
{
    [SerializedAs("reward")] public RewardItemData? Reward;
    [SerializedAs("fallbackReward"), IgnoreIfDefault] public RewardItemData? FallbackReward;
}

/// <summary>The first reward of the pool that the player doesn't have yet, or the fallback.</summary>
public sealed class PoolRewardWithFallback
{
    public RewardItemData[] MainRewardPool = [];
    public RewardItemData? FallbackReward;
}
