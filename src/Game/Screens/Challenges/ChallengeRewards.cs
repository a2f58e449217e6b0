using MAVRO.App;
using MAVRO.Challenges.Data;
using MAVRO.Economy.Rewards;
using MAVRO.Events;
using MAVRO.Screens.FlyingSprites;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Challenges;

/// <summary>How prizes of challenges are handed over on the screen: what one keeps for good and parcels have screens of their own, all else goes into the purse.</summary>
internal static class ChallengeRewards
{
    /// <inheritdoc cref="Show"/>
    /// <param name="start">Where coins start to their purse.</param>
    public static bool Claim(ChallengeInstanceData challenge, RewardTierData tier, int index, Transform start, int groupId = -1)
    {
        AppManagers.Challenges.TestForOptionalMultiplier(tier);
        var coming = AppManagers.Rewards.GetClaimableRewardsForTier(tier, groupId);
        if (!coming.Exists(HasScreen))
            coming.ForEach(reward => UIManager.Instance?.FlyingSpriteController?.TriggerFlyingSprite(reward, start)); // before the purse has it
        return Show(AppManagers.Challenges.ClaimReward(challenge, tier, index, eliteTiers: false, groupId));
    }

    /// <param name="then">When the screens are done, or at once if there are none.</param>
    /// <returns>Screens open.</returns>
    public static bool Show(List<RewardItemData> rewards, Action? then = null)
    {
        var shown = rewards.FindAll(HasScreen);
        if (shown.Count < rewards.Count) EventProvider.Audio_GuiCash.DispatchEvent();
        if (shown.Count == 0) then.Raise();
        else RewardViewSystem.ShowThen(views => views?.ShowMultipleRewardViews(shown, RewardPlacement.ChallengeRewards), then);
        return shown.Count > 0;
    }

    private static bool HasScreen(RewardItemData reward) => !reward.IsConsumable || reward.Type == RewardType.LootBox;
}
