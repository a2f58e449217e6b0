using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Economy.Rewards;
using MAVRO.Events;
using MAVRO.Screens.Rewards;

namespace MAVRO.Screens.Challenges;

/// <summary>How prizes of challenges are handed over on the screen: what one keeps for good has a screen of its own, all else goes into the purse.</summary>
internal static class ChallengeRewards
{
    /// <returns>Screens open: the system's <see cref="RewardViewSystem.OnLastRewardShown"/> tells when they are done.</returns>
    public static bool Show(List<RewardItemData> rewards)
    {
        if (AppManagers.Rewards.ContainsNotConsumableReward(rewards) && SystemProvider.Instance.GetSystem<RewardViewSystem>() is { } views)
        {
            views.ShowMultipleRewardViews(rewards, RewardPlacement.ChallengeRewards);
            return true;
        }
        if (rewards.Count > 0) EventProvider.Audio_GuiCash.DispatchEvent();
        return false;
    }
}
