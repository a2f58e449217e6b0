/*
 * Turns rewards into screens: the first provider that accepts a reward's type and placement names
 * its view, and a navigation context carries the reward there. Lists, bundles and single rewards
 * go through ShowMultipleRewardViews, which fills a RewardViewQueue and starts it; the queue calls
 * the handlers of OnLastRewardShown when it runs out and no view follows. ShowRewardView, used for
 * pending lootboxes, navigates directly and puts the handlers on the screen's close callback.
 * Setup has to run first, since without providers no reward finds a view.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Rewards;

public sealed class SharedRewardViewSystem : DataThemeSystem<SharedRewardViewSystemData, RewardViewSystem>, RewardViewSystem
{
    private List<IRewardViewProvider> _viewProviders = [];
    private RewardViewQueue? _currentQueue;

    private static RewardItemData[] SingleItemArray { get; } = new RewardItemData[1];

    public event Action? OnLastRewardShown;

    /// <summary>
    /// The last screen has left the queue by the time it is shown, so an empty queue is not enough:
    /// the single reward view is checked as well.
    /// </summary>
    public bool IsDisplaying => _currentQueue is { IsEmpty: false } || UIManager.Instance?.NavigationManager.IsShowingOrLoadingView(ViewConfigIds.UiGetSingleReward) == true;

    public override void Setup() => _viewProviders = _data?.ToCombinedList() ?? [];

    public void ShowRewardViewForProduct(ProductData product, RewardPlacement placement, ViewConfigId nextView, RewardOrigin origin)
    {
        if (product.ProductType == ProductType.Bundle) ShowMultipleRewardViews(product.Items, placement, nextView);
        else if (product.Items.Count == 0) OnLastRewardShown.Raise();
        else
        {
            product.Items[0].RewardOrigin = origin;
            QueueRewardView(product.Items[0], placement, nextView);
        }
    }

    public NavigationContext? ShowQueuedLootboxRewardView(PendingLootboxItem lootbox, RewardPlacement placement, ViewConfigId nextView = default) =>
        ShowRewardView(new() { Type = RewardType.LootBox, ID = lootbox.LootboxID, RewardOrigin = lootbox.Origin }, placement, nextView, new OpenLootboxStateInfo());

    public void ShowMultipleRewardViews(IEnumerable<RewardItemData> rewards, RewardPlacement placement, ViewConfigId nextView = default, StateInfo? extraStateInfo = null)
    {
        var derived = new List<RewardItemData>();
        foreach (var reward in rewards)
        {
            if (GetRewardView(reward.Type, placement) is not { } view) continue;
            // A lootbox reward with Value 3 gets three screens and one with Value 0 still gets
            // one; other types get one whatever their amount.
            var views = reward.Type == RewardType.LootBox ? Math.Max(1, reward.Value) : 1; // each box is opened
            for (var i = 0; i < views; i++) AddToQueue(reward, view, nextView, extraStateInfo);
            AppManagers.ScoreMultiplier.AddCrewMultipliersFromItem(reward, derived);
        }
        // The nested call queues the derived rewards behind these, sets the callback and starts
        // the queue. This one has to return, or the queue would be moved on twice.
        if (derived.Count > 0)
        {
            ShowMultipleRewardViews(derived, placement, nextView, extraStateInfo);
            return;
        }
        // No queue was ever made, so nothing has had a view up to now; whoever waits is told at
        // once.
        if (_currentQueue == null)
        {
            OnLastRewardShown.Raise();
            return;
        }
        // A delegate doesn't change once it is handed over, so the queue gets the handlers
        // subscribed by now and none that come later.
        _currentQueue.SetQueueEndedCallback(OnLastRewardShown);
        // A screen still on the way goes through the queue itself when it closes; doing it here
        // too would bring the next one too early.
        if (!_currentQueue.IsOpening) _currentQueue.GoThroughQueue();
    }

    public NavigationContext? ShowRewardView(RewardItemData reward, RewardPlacement placement, ViewConfigId nextView = default, StateInfo? extraStateInfo = null)
    {
        if (GetRewardView(reward.Type, placement) is not { } view) return null;
        var context = GetViewContext(reward, view, nextView, extraStateInfo, addCloseCallback: true);
        UIManager.Instance!.NavigationManager.QueueNavigation(context);
        return context;
    }

    public void QueueRewardView(RewardItemData reward, RewardPlacement placement, ViewConfigId nextView = default, StateInfo? extraStateInfo = null)
    {
        // The shared array is only read during the call, and the contexts keep the reward itself,
        // so the next call may overwrite the slot.
        SingleItemArray[0] = reward;
        ShowMultipleRewardViews(SingleItemArray, placement, nextView, extraStateInfo);
    }

    private void AddToQueue(RewardItemData reward, ViewConfigId view, ViewConfigId nextView, StateInfo? extraStateInfo)
    {
        // Where there is no queue, or another screen covers the one there is, a new queue is made,
        // so that these rewards open over what the player sees now. Otherwise they join the
        // present one.
        if (_currentQueue is not { IsCovered: false }) _currentQueue = new(nextView);
        // The screen gets neither a next view nor a callback here: the queue decides what follows
        // and sets GoThroughQueue as the close callback.
        _currentQueue.QueueView(GetViewContext(reward, view, default, extraStateInfo, addCloseCallback: false));
    }

    private ViewConfigId? GetRewardView(RewardType type, RewardPlacement placement) => _viewProviders.Find(provider => provider.ShouldUseView(type, placement))?.View;

    private NavigationContext GetViewContext(RewardItemData reward, ViewConfigId view, ViewConfigId nextView, StateInfo? extraStateInfo, bool addCloseCallback)
    {
        var info = new RewardSliceStateInfo { RewardData = reward, NextView = nextView, CloseCallback = addCloseCallback ? OnLastRewardShown : null };
        var context = NavigationContext.Build(view.value!, info);
        if (extraStateInfo != null) context.Set(extraStateInfo);
        return context;
    }
}
