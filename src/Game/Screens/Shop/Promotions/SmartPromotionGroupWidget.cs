/*
 * Builds the cards of a promotion group, with a row for each 3x1 card and one shared grid for the
 * 1x1 cards. RefreshWidget clears the old content, asks FindWidgets which promotions have a card
 * to show, and lets Add spawn or copy each into its layout group. _widgetsInfo holds the live
 * cards, and HandlePurchaseCompleted takes out those that no longer want to show. FitSlot then
 * adjusts the height of the scrolling slot, or Leave is called when no card remains.
 * SetRenderElements has to come before the refresh, as Add passes its values on.
 */
using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Base.Pools;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Shop;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Layout;
using MAVRO.UI.Common;

namespace MAVRO.Screens.Shop.Promotions;

/// <summary>All offers of a group that are on: wide ones in rows, small ones in a grid below. It gets shorter as they are bought.</summary>
public sealed class SmartPromotionGroupWidget : ShopWidget
{
    public const string LayoutGroupRowName = "widget_rowLayoutGroup", LayoutGroupGridName = "widget_gridLayoutGroup";

    [Authored] private string _spawnPoolName = "OffersWidgetPool";
    [Authored] private ShopLayoutGroupCollection _shopLayoutGroupCollection;
    [Authored] private ShopWidgetCollection _shopWidgetCollection;
    [Authored] private SceneObject _contentRoot;
    [Authored] private bool _useWidgetInstancePool;

    private readonly List<PromotionWidgetInfo> _widgetsInfo = [];
    private List<ScheduledPromotionData> _groupPromotions = [];
    private Camera? _renderCamera, _orthoCamera;
    private Transform? _modelRoot;

    public bool IsEmpty => _widgetsInfo.Count == 0;

    /// <summary>
    /// Runs the full search without building anything, so a group with no card to show is refused
    /// beforehand. The search logs its warnings here too.
    /// </summary>
    public override bool ShouldShowWidget(ShopWidgetData? data) => data != null && FindWidgets(data).Count > 0;

    public override void SetRenderElements(Camera? renderCamera, Transform? modelRoot, Camera? orthoCamera, Action<bool>? onViewportChange) =>
        (_renderCamera, _modelRoot, _orthoCamera) = (renderCamera, modelRoot, orthoCamera);

    public override void RefreshWidget()
    {
        ClearContent();
        if (string.IsNullOrEmpty(ShopWidgetData!.PromotionGroupId))
        {
            AppLegacyLoggers.Instance.UI.Error("[SmartPromotionWidget] Attempt to use a smartGroupWidget without a 'promotionGroupId' set in ShopWidgetData!");
            return;
        }
        // Kept for InterestedInProduct, which looks through these promotions when something is
        // bought.
        _groupPromotions = AppManagers.Shop.FindPromotionsByGroupId(ShopWidgetData.PromotionGroupId);
        var found = FindWidgets(ShopWidgetData);
        var wide = found.FindAll(info => info.WidgetTemplate.WidgetLayoutCellSize == LayoutCellSize.Size3x1);
        // The rows are added before the grid, so the grid comes after them in the content root.
        // Each index counts within its own kind: wide cards and small ones both start at 0.
        foreach (var info in wide) Add(info, AddLayoutGroup(LayoutGroupRowName), wide.IndexOf(info));
        var small = found.FindAll(info => info.WidgetTemplate.WidgetLayoutCellSize == LayoutCellSize.Size1x1);
        if (small.Count > 0)
        {
            var grid = AddLayoutGroup(LayoutGroupGridName);
            for (var i = 0; i < small.Count; i++) Add(small[i], grid, i);
        }
        FitSlot();
    }

    public override void CleanupElement()
    {
        base.CleanupElement();
        ClearContent();
    }

    /// <summary>
    /// Looks through all products of the group's promotions, not just the first one, which stands
    /// on the card.
    /// </summary>
    public override bool InterestedInProduct(ProductData product) => _groupPromotions.Exists(promotion => promotion.PromotionData?.ProductsData?.Exists(own => own.Id == product.Id) == true);

    protected override void HandlePurchaseCompleted(ProductData product)
    {
        if (!InterestedInProduct(product)) return;
        var count = _widgetsInfo.Count;
        // Goes backwards, so that RemoveAt doesn't shift the entries still to be visited.
        for (var i = count - 1; i >= 0; i--)
        {
            var info = _widgetsInfo[i];
            // The same question that FindWidgets asked before the card was made, with the same
            // data; after a purchase the answer can differ.
            if (info.WidgetTemplate.ShouldShowWidget(info.WidgetData)) continue;
            info.WidgetInstance!.CleanupElement();
            Despawn(info.WidgetInstance.SceneObject);
            _widgetsInfo.RemoveAt(i);
        }
        // No card has gone, so the height of the slot still holds.
        if (_widgetsInfo.Count == count) return;
        if (IsEmpty) Leave();
        else FitSlot();
    }

    private List<PromotionWidgetInfo> FindWidgets(ShopWidgetData data)
    {
        var found = new List<PromotionWidgetInfo>();
        foreach (var promotion in AppManagers.Shop.FindPromotionsByGroupId(data.PromotionGroupId))
        {
            // A promotion without products gets no card. Otherwise its first product stands for
            // the whole offer in the card's data.
            if (promotion.PromotionData is not { ProductsData: [var first, ..] } offer) continue;
            if (offer.GetDisplayOfType(DisplayInfoType.ShopWidget) is not ShopPromotionDisplayData display) continue;
            if (!string.IsNullOrEmpty(display.Widget) && _shopWidgetCollection.GetAsset(display.Widget) is { } template)
            {
                var card = new ShopWidgetData { Widget = display.Widget, Promotion = promotion.ID, PromotionGroupId = data.PromotionGroupId, Product = first };
                // A card that can't be paid for or doesn't want to show is left out silently; the
                // warning below is for a missing template only.
                if (ShopManager.CanBePaid(first) && template.ShouldShowWidget(card)) found.Add(new(template, card));
            }
            else AppLegacyLoggers.Instance.UI.Warning("No ShopWidget found for Widget Type '" + display.Widget + "'");
        }
        return found;
    }

    private SceneObject AddLayoutGroup(string name)
    {
        if (_shopLayoutGroupCollection.GetAsset(name) is { } template) return template.Copy(_contentRoot);
        EngineLog.Warning($"No layout group found for '{name}'");
        // Without a template the cards go straight into the content root, so they still appear.
        return _contentRoot;
    }

    private void Add(PromotionWidgetInfo info, SceneObject parent, int index)
    {
        var pool = _useWidgetInstancePool ? PoolRegistry.Pools.GetOrCreate(_spawnPoolName) : null;
        // A copy is made when pooling is off or when the pool gives nothing.
        var widget = pool?.Spawn(info.WidgetTemplate, parent.Transform) ?? info.WidgetTemplate.Copy(parent);
        (info.WidgetInstance, info.LocalIndex) = (widget, index);
        // Cameras and model root go in first, so that the card has them when it builds.
        widget.SetRenderElements(_renderCamera, _modelRoot, _orthoCamera, null);
        widget.BuildElement(info.WidgetData, index, null);
        _widgetsInfo.Add(info);
    }

    private void ClearContent()
    {
        foreach (var info in _widgetsInfo)
        {
            info.WidgetInstance.OrNull()?.CleanupElement();
            if (info.WidgetInstance.IsAlive()) Despawn(info.WidgetInstance.SceneObject);
        }
        _widgetsInfo.Clear();
        // Removes the rows and the grid, which no list keeps track of. The cards have to be handed
        // back before this, as they stand inside them.
        _contentRoot.OrNull()?.Clear();
    }

    private void Despawn(SceneObject widget)
    {
        // Destroys the card when there is no pool to take it back; otherwise it is kept for a
        // later Spawn.
        if (!_useWidgetInstancePool || PoolRegistry.Pools.GetOrCreate(_spawnPoolName) is not { } pool)
        {
            widget.Destroy();
            return;
        }
        pool.Despawn(widget.Transform);
        widget.SetParent(pool.SceneObject); // or it would go with its row
    }

    /// <summary>The page keeps room for it while it is out of sight.</summary>
    private void FitSlot()
    {
        // Only a group that stands in a scrolling slot has a height to pass on.
        if (SceneObject.Parent?.Get<UIRecycleScrollingSlot>() is not { } slot) return;
        // The layout has to run now, because the height is measured right after and would
        // otherwise be the one from before the change.
        LayoutPass.RunNow(_contentRoot);
        slot.LayoutElement.PreferredHeight = LayoutSize.OfContents((Rect)_contentRoot.Transform, 1).Preferred;
    }
}
