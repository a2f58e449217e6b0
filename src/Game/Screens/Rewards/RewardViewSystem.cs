using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;
using MAVRO.UI.Navigation;

namespace MAVRO.Screens.Rewards;

/// <summary>The flow that a reward comes from.</summary>
public enum RewardPlacement
{
    Default, OpenLootbox, EndRun, CharactersScreen, BoardsScreen, AchievementsScreen, DailyEventPopup, Store, NotEnoughCoinsOrKeys, NotEnoughEventCoins,
    SeasonHuntRewards, CharacterEventRewards, TopRunResult, NotEnoughOtherCurrency, CharacterTokenPurchase, ChallengeRewards, CrossPromotion,
}

/// <summary>What every reward screen is given.</summary>
public sealed class RewardSliceStateInfo : StateInfo
{
    public RewardItemData? RewardData { get; set; }
    public ViewConfigId NextView { get; set; }
    public Action? RewardDisplayedCallback { get; set; }
    public Action? CloseCallback { get; set; }
    public bool CloseAutomatically { get; set; } = true;
}

/// <summary>Shows the player what was won, one screen a reward.</summary>
public interface RewardViewSystem
{
    /// <summary>The last screen of a row has been shown.</summary>
    event Action? OnLastRewardShown;

    /// <summary>Or about to.</summary>
    bool IsDisplaying { get; }

    /// <summary>A bundle is shown whole, of anything else the first item.</summary>
    void ShowRewardViewForProduct(ProductData product, RewardPlacement placement, ViewConfigId nextView, RewardOrigin origin);
    void ShowMultipleRewardViews(IReadOnlyList<RewardItemData> rewards, RewardPlacement placement, ViewConfigId nextView = default, StateInfo? extraStateInfo = null);
    void QueueRewardView(RewardItemData reward, RewardPlacement placement, ViewConfigId nextView = default, StateInfo? extraStateInfo = null);
    NavigationContext ShowQueuedLootboxRewardView(PendingLootboxItem lootbox, RewardPlacement placement, ViewConfigId nextView = default);
}
