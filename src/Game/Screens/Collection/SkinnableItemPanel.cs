using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Base.Logging;
using MAVRO.Economy.Items;
using MAVRO.Economy.Sources;
using MAVRO.Notices.Badges;
using MAVRO.UI.Slices;
using MAVRO.UI.Tabs;

namespace MAVRO.Screens.Collection;

/// <summary>A page of the collection: all of a kind as stamps, and one of them large.</summary>
public abstract class SkinnableItemPanel : TabbedPanel
{
    [Authored] protected SkinnableItemGrid _itemGrid;
    [Authored] protected SkinnableItemDetailsWidget _itemDetails;

    /// <summary>The way of the badges that lead here. They go once the page was looked at.</summary>
    protected abstract string News { get; }

    /// <param name="path">Where a badge leads, from this page on.</param>
    protected abstract IItemSkinIdentifier GetItemIdentifierFromNotification(string path);

    protected abstract SkinnableItem? GetItem(string id);
    protected abstract void SelectItem(SkinnableItem item);

    /// <summary>Something of this page's kind.</summary>
    protected abstract bool ShouldApplySliceState(ItemPanelStateInfo info);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Listen(_itemGrid.OnCellDoubleClicked, HandleCellDoubleClicked);
        Listen(_itemGrid.OnCellClicked, HandleCellClicked);
        _itemGrid.SetFilter(ItemWays.IsOpen);
        var wanted = FindAskedFor() ?? FindNews() ?? _itemGrid.SelectedItemIdentifier;
        AppManagers.InGameNotifications.SeeFrom(News);
        Show(wanted, isNew: true);
    }

    /// <summary>Whoever comes back, from a purchase or from the way to a prize, finds what they looked at last.</summary>
    protected override void OnDisabled()
    {
        base.OnDisabled();
        if (_itemDetails.Item is { } shown)
        {
            var item = GetItemIdentifierFromNotification($"{shown.ID}.{_itemDetails.SelectedSkin}");
            SceneObject.GetAbove<Slice>()?.NavigationContext?.Set(new ItemPanelStateInfo { AutoSelectItem = item });
        }
        _itemDetails.SetVisible(false);
        AppManagers.InGameNotifications.ClearNotifications(News);
    }

    /// <summary>The offers have changed. The player goes on looking at the same thing.</summary>
    protected void ShowAgain()
    {
        if (_itemDetails.Item is { } shown) Show(new ItemSkinIdentifier(shown.ID, _itemDetails.SelectedSkin), isNew: false);
    }

    /// <param name="isNew">The grid is built anew and scrolls to it. Otherwise it stays where it is.</param>
    protected void Show(IItemSkinIdentifier item, bool isNew)
    {
        _itemGrid.SetHighlightedItem(item, notify: false);
        InitializeDetailsPanel(item);
        if (isNew) _itemGrid.BuildGrid(autoScroll: true);
        else _itemGrid.RebuildGrid();
    }

    protected void InitializeDetailsPanel(IItemSkinIdentifier identifier)
    {
        if (GetItem(identifier.ItemId ?? "") is not { } item)
        {
            AppLegacyLoggers.Instance.UI.Warning("Attempting to navigate to non-availabe item " + identifier.ItemId);
            return;
        }
        _itemDetails.SetVisible(true);
        _itemDetails.DisplayItem(item, item.IsOwned && !string.IsNullOrEmpty(identifier.SkinId) ? identifier.SkinId : item.GetSkinId(0), forceRebuild: false);
    }

    /// <summary>What the screen was opened for.</summary>
    private IItemSkinIdentifier? FindAskedFor()
    {
        if (SceneObject.GetAbove<Slice>()?.NavigationContext?.TryGet<ItemPanelStateInfo>(out var info) != true) return null;
        return ShouldApplySliceState(info!) ? info!.AutoSelectItem : null;
    }

    /// <summary>What a badge outside has led to.</summary>
    private IItemSkinIdentifier? FindNews()
    {
        var news = AppManagers.InGameNotifications.GetNotifications(News, includeSeen: false);
        news.RemoveAll(badge => !IsItemAvailable(ReadPath(badge)));
        return InGameNotificationsManager.ApplyPriority(news, GameDataManager.Instance.Notifications?.MePriorities) is { } first ? ReadPath(first) : null;
    }

    private bool IsItemAvailable(IItemSkinIdentifier identifier) => GetItem(identifier.ItemId ?? "") is { } item && ItemWays.IsOpen(item);
    private IItemSkinIdentifier ReadPath(InGameNotificationInstance badge) =>
        GetItemIdentifierFromNotification(InGameNotificationsHelper.GetRelativePath(badge.Path ?? "", News));

    private void HandleCellClicked(SkinnableItemGridCell cell)
    {
        _itemGrid.SetHighlightedItem(cell.DisplayedItemIdentifier, notify: true);
        _itemDetails.DisplayItem(cell.Item!, cell.DisplayedSkinId, forceRebuild: false);
    }

    private void HandleCellDoubleClicked(SkinnableItemGridCell cell)
    {
        if (_itemDetails.IsLoaded && cell.Item is { IsOwned: true } item) SelectItem(item);
    }
}
