using MAVRO.Platform.Ads;

namespace MAVRO.Base.Ads;

/// <summary>A place for adverts and what the service says one there has earned. The game pays by its own data.</summary>
public sealed class Placement(string placementName, string rewardName, int rewardAmount)
{
    public Placement(AdReward reward) : this(reward.Placement, reward.RewardName, reward.Amount) { }

    public string getPlacementName() => placementName;
    public string getRewardName() => rewardName;
    public int getRewardAmount() => rewardAmount;

    public override string ToString() => $"{placementName} : {rewardName} : {rewardAmount}";
}
