using MAVRO.App.Scenes;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;
using MAVRO.UI.Navigation;

namespace MAVRO.Economy.Rewards;

/// <summary>Shows the player what was won, one screen a reward. It gives nothing: who calls it has done that.</summary>
public interface RewardViewSystem
{
    /// <summary>The last screen of a row has closed. Also called when there was nothing to show, except by <see cref="ShowRewardView"/>.</summary>
    event Action? OnLastRewardShown;

    /// <summary>A reward is on the screen, or about to be.</summary>
    bool IsDisplaying { get; }

    /// <summary>Goes on once the last of the screens that <paramref name="show"/> asks for has closed; at once where nothing can show them.</summary>
    static void ShowThen(Action<RewardViewSystem?> show, Action? then)
    {
        var views = SystemProvider.Instance.GetSystem<RewardViewSystem>();
        views?.OnLastRewardShown += HandleLastRewardShown; // who comes after the screens were asked for isn't told
        show(views);
        if (views == null) then.Raise();

        void HandleLastRewardShown()
        {
            views.OnLastRewardShown -= HandleLastRewardShown;
            then.Raise();
        }
    }

    /// <summary>All that is in a bundle; of anything else, the thing itself.</summary>
    void ShowRewardViewForProduct(ProductData product, RewardPlacement placement, ViewConfigId nextView, RewardOrigin origin);

    /// <summary>Opens the boxes that wait, beginning with this one.</summary>
    /// <returns>None if no view shows boxes. Then nobody is called.</returns>
    NavigationContext? ShowQueuedLootboxRewardView(PendingLootboxItem lootbox, RewardPlacement placement, ViewConfigId nextView = default);

    /// <summary>One after the other. What has no view is passed over.</summary>
    void ShowMultipleRewardViews(IEnumerable<RewardItemData> rewards, RewardPlacement placement, ViewConfigId nextView = default, StateInfo? extraStateInfo = null);

    /// <summary>At once, whatever else is shown.</summary>
    /// <inheritdoc cref="ShowQueuedLootboxRewardView"/>
    NavigationContext? ShowRewardView(RewardItemData reward, RewardPlacement placement, ViewConfigId nextView = default, StateInfo? extraStateInfo = null);

    void QueueRewardView(RewardItemData reward, RewardPlacement placement, ViewConfigId nextView = default, StateInfo? extraStateInfo = null);
}
