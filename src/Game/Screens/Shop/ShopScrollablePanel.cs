/*
 * Turns the layouts from GetLayoutData into a recycled scrolling page. BuildShopPage fills
 * _widgetInfo, drops headings with nothing under them and notifies the scrolling list, which gets
 * count, parent, template and content by index through the provider methods. That index is shared
 * by _widgetInfo and the list's slots, so until the next build the entries stay put and only slots
 * are removed. After a removal CloseUp tidies up headings and groups. OnDisabled and OnEnabled
 * keep the scroll position in the navigation context.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Base.Logging;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Layout;
using MAVRO.Notices.Badges;
using MAVRO.UI.Common;
using MAVRO.UI.Slices;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Shop;

/// <summary>A page built from the layouts of the game data. Only what is in sight exists; everything else is a slot of its size.</summary>
public abstract class ShopScrollablePanel : StorePanel, IRecycleScrollingProvider
{
    [Authored] private ScrollListSnapping _scrollListSnapping;
    [Authored] private Rect _panelRoot;
    [Authored] private UIRecycleScrolling _recycleScrolling;
    [Authored] private Camera? _renderCamera, _orthoCamera;
    [Authored] private Transform? _modelRoot;
    [Authored] private ShopLayoutGroupCollection _shopLayoutGroupCollection;
    [Authored] private ShopWidgetCollection _shopWidgetCollection;

    /// <summary>
    /// The copies made by AddShopLayoutGroup, kept so that the next build can destroy them.
    /// </summary>
    private readonly List<SceneObject> _shopLayoutGroups = [];

    /// <summary>As many as the list has slots. What leaves the page leaves only its slot.</summary>
    private readonly List<ShopWidgetInfo> _widgetInfo = [];
    private readonly Action<ShopWidget> _onWidgetVisibilityUpdate;

    protected Action<bool>? _onHandleViewportChange;

    protected ShopScrollablePanel() => _onWidgetVisibilityUpdate = OnWidgetVisibilityUpdate;

    public int GetNumberOfChildren(UIRecycleScrolling list) => _widgetInfo.Count;
    public Transform? GetElementParent(UIRecycleScrolling list, int index) => _widgetInfo[index].Parent;
    public UIRecycleScrollingElement? GetElementTemplate(UIRecycleScrolling list, int index) => _widgetInfo[index].WidgetTemplate;

    public void BuildElement(UIRecycleScrollingElement element, int index)
    {
        var (widget, data) = ((ShopWidget)element, _widgetInfo[index].Data);
        // An element that already has this data only needs a refresh. Any other gets the cameras
        // first and is then built with its index, by which OnWidgetVisibilityUpdate later finds
        // its slot.
        if (widget.ShopWidgetData == data)
        {
            widget.RefreshWidget();
            return;
        }
        widget.SetRenderElements(_renderCamera, _modelRoot, _orthoCamera, _onHandleViewportChange);
        widget.BuildElement(data, index, _onWidgetVisibilityUpdate);
    }

    protected abstract ShopLayoutData[]? GetLayoutData();

    protected override void OnCreated()
    {
        // The provider has to be in place first, because BuildShopPage notifies the list of new
        // data.
        _recycleScrolling.SetProvider(this);
        BuildShopPage();
        Listen(GameDataManager.Instance.OnGameDataProcessed, BuildShopPage);
        Listen(AppManagers.IAP.OnProductsRestored, _ => HandleOnRefreshShop());
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        // With no stored place, or no navigation context above, the page stays where it is.
        if (FindPlaces()?.Pages.TryGetValue(AnalyticsName, out var place) != true) return;
        LayoutPass.RunNow(SceneObject); // before it has its length it would slip back
        _panelRoot.AnchoredPosition = place;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        // Stored under AnalyticsName, so pages need different names to keep separate places in one
        // context.
        FindPlaces()?.Pages[AnalyticsName] = _panelRoot.AnchoredPosition;
    }

    protected void BuildShopPage()
    {
        _widgetInfo.Clear();
        // The old elements are cleaned up before the groups they may stand in are destroyed.
        _recycleScrolling.CleanupElements(cleanUpSlots: true);
        foreach (var group in _shopLayoutGroups) group.Destroy();
        _shopLayoutGroups.Clear();
        if (GetLayoutData() is not { } layouts)
        {
            AppLegacyLoggers.Instance.UI.Warning(" Attempting to create a layout that's empty. Check game data shop.json > layout");
            return;
        }
        foreach (var layout in layouts)
        {
            // A layout without a name puts its widgets straight into the page.
            var parent = string.IsNullOrEmpty(layout.Layout) ? _panelRoot : AddShopLayoutGroup(layout.Layout);
            foreach (var data in layout.Widgets) AddShopWidget(parent, data);
        }
        // Here the entries themselves can go, as the list hasn't been told of them yet. Of
        // heading, heading, card, heading, the last goes because nothing follows it and the first
        // because only a heading does; one heading and its card stay. Going backwards keeps the
        // indexes still to be visited right.
        for (var i = _widgetInfo.Count - 1; i >= 0; i--)
            if (IsNothingAlone(i)) _widgetInfo.RemoveAt(i);
        _recycleScrolling.NotifyNewData(markDirty: true);
        HideEmptyLayoutGroups();
        SetCorrectSiblingOrder();
        if (FindPlaces()?.Pages.ContainsKey(AnalyticsName) == true) return; // whoever comes back goes on from there
        var news = FindSnapToPosition();
        // A value below zero means there is no unseen badge. A page that isn't active doesn't
        // scroll to its news.
        if (news < 0 || !SceneObject.ActiveInHierarchy) return;
        if (_recycleScrolling.RecycleScrollingSlots[news] is { } slot) Run(Snap((Rect)slot.Transform));
    }

    /// <summary>Some purchases came back from the store.</summary>
    protected virtual void HandleOnRefreshShop()
    {
        // Only the slots are removed, so i keeps pointing to the right entry for those that
        // follow.
        for (var i = 0; i < _widgetInfo.Count; i++)
            if (!_widgetInfo[i].WidgetTemplate.ShouldShowWidget(_widgetInfo[i].Data)) _recycleScrolling.RemoveSpecificSlot(i);
        CloseUp();
        _recycleScrolling.RefreshElements();
    }

    protected virtual void AddShopWidget(Transform parent, ShopWidgetData data)
    {
        var template = string.IsNullOrEmpty(data.Widget) ? null : _shopWidgetCollection.GetAsset(data.Widget);
        if (template == null)
        {
            AppLegacyLoggers.Instance.UI.Warning("No ShopWidget found for Widget Type '" + data.Widget + "'");
            return;
        }
        // Widgets without a product skip this test. Outside the season a payable product that
        // takes event coins gives false || !true and is left out, while one that doesn't gives
        // false || !false and stays.
        if (data.Product is { } product && !IsSold(product)) return;
        if (!template.ShouldShowWidget(data)) return;
        // Looked up once and kept with the entry, where FindSnapToPosition reads it; an entry
        // without a badge is no news.
        var badge = AppManagers.Profiles.Current.InGameNotifications.GetById(template.GetBreadcrumbNotificationPath(data), UINotificationType.Generic);
        _widgetInfo.Add(new(parent, template, data, badge));
    }

    /// <summary>What costs coins of the season is sold only while that lasts.</summary>
    private static bool IsSold(ProductData product) =>
        ShopManager.CanBePaid(product) && (AppManagers.SeasonHunt.IsWithinActiveSeason || !product.IsBuyableWith(CurrencyType.EventCoins));

    private Transform AddShopLayoutGroup(string name)
    {
        if (_shopLayoutGroupCollection.GetAsset(name) is not { } template)
        {
            EngineLog.Warning($"No layout group found for '{name}'");
            // The widgets still get a parent and appear, only without the arrangement of a group.
            return _panelRoot;
        }
        var group = template.Copy(_panelRoot.SceneObject);
        _shopLayoutGroups.Add(group);
        return group.Transform;
    }

    private void OnWidgetVisibilityUpdate(ShopWidget widget)
    {
        // Relies on the widget's Index being its place in _widgetInfo, which holds because entries
        // don't move after the build.
        _recycleScrolling.RemoveSpecificSlot(widget.Index);
        CloseUp();
    }

    private void CloseUp()
    {
        // A heading can lose its last card by the removal just made, so each one that still has a
        // slot is tested again.
        for (var i = _widgetInfo.Count - 1; i >= 0; i--)
            if (_recycleScrolling.RecycleScrollingSlots[i] != null && IsNothingAlone(i)) _recycleScrolling.RemoveSpecificSlot(i);
        HideEmptyLayoutGroups();
    }

    /// <summary>A heading with nothing below it but the next one.</summary>
    private bool IsNothingAlone(int index)
    {
        if (!_widgetInfo[index].WidgetTemplate.IsNothingAlone) return false;
        var slots = _recycleScrolling.RecycleScrollingSlots;
        // Before there are slots every entry counts; later the empty ones are passed over. For
        // heading, empty slot, heading, the third entry decides and the first heading gets true; a
        // card in third place would give false.
        for (var i = index + 1; i < _widgetInfo.Count; i++)
            if (slots.Count == 0 || slots[i] != null) return _widgetInfo[i].WidgetTemplate.IsNothingAlone;
        return true;
    }

    private void HideEmptyLayoutGroups()
    {
        // Works both ways: a group with children is turned on again.
        foreach (var group in _shopLayoutGroups) group.Active = group.Children.Count > 0;
    }

    /// <summary>Groups were made before the slots that stand in the page itself.</summary>
    private void SetCorrectSiblingOrder()
    {
        // Sends the nodes to the end one after another, in the order of the slots. With slot A in
        // the page, B and C in a group and D in the page, the page ends up as A, group, D.
        var slots = _recycleScrolling.RecycleScrollingSlots;
        for (var i = 0; i < slots.Count; i++)
        {
            if (slots[i]?.SceneObject is not { } node) continue;
            // A slot inside a group moves the whole group, which lies directly in the page.
            if (node.Parent != _panelRoot.SceneObject) node = node.Parent!;
            node.SetSiblingIndex(int.MaxValue);
        }
    }

    /// <summary>What the player hasn't seen yet.</summary>
    private int FindSnapToPosition() => _widgetInfo.FindIndex(static info => info.InGameNotificationInstance is { } badge && badge.SeenPath != badge.Path);

    private ShopPlacesStateInfo? FindPlaces()
    {
        if (SceneObject.GetAbove<Slice>()?.NavigationContext is not { } context) return null;
        // Made on first use and put into the context, so that it is found again when the page
        // comes back.
        if (!context.TryGet<ShopPlacesStateInfo>(out var places)) context.Set(places = new());
        return places;
    }

    /// <summary>Once it has its place.</summary>
    private IEnumerator<Wait> Snap(Rect element)
    {
        yield return Wait.EndOfFrame;
        _scrollListSnapping.ScrollToElement(element);
    }
}
