using MAVRO.App.Scenes;
using MAVRO.Economy.Rewards;
using MAVRO.Events;
using MAVRO.Screens.Rewards;

namespace MAVRO.Screens.Challenges;

/// <summary>How prizes of challenges are handed over on the screen: what one keeps for good and parcels have screens of their own, all else goes into the purse.</summary>
internal static class ChallengeRewards
{
    /// <returns>Screens open: the system's <see cref="RewardViewSystem.OnLastRewardShown"/> tells when they are done.</returns>
    public static bool Show(List<RewardItemData> rewards)
    {
        var shown = rewards.FindAll(static reward => !reward.IsConsumable || reward.Type == RewardType.LootBox);
        if (shown.Count < rewards.Count) EventProvider.Audio_GuiCash.DispatchEvent();
        if (shown.Count == 0 || SystemProvider.Instance.GetSystem<RewardViewSystem>() is not { } views) return false;
        views.ShowMultipleRewardViews(shown, RewardPlacement.ChallengeRewards);
        return true;
    }
}
