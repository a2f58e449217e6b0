/*
 * Builds a tile for each product of a promotion that the slot template agrees to show, in rows as
 * wide as the widget's layout size. RefreshWidget clears the old tiles and builds them all anew
 * with the cameras and model root last stored by SetRenderElements, so those must be set before
 * it. _shopWidgetsInfo keeps the tiles so that they can be cleaned up later.
 */
using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Economy.Shop;
using MAVRO.Engine.Drawing;

namespace MAVRO.Screens.Shop.Promotions;

/// <summary>All things of one promotion, as rows of tiles.</summary>
public sealed class SingleItemSlotsShopWidget : ShopWidget
{
    [Authored] private ShopWidget _slotTemplate;
    [Authored] private ShopLayoutGroupCollection _layoutGroupCollection;
    [Authored] private SceneObject _rootTransform;

    private readonly List<PromotionWidgetInfo> _shopWidgetsInfo = [];
    private Camera? _renderCamera, _orthoCamera;
    private Transform? _modelRoot;

    public override void SetRenderElements(Camera? renderCamera, Transform? modelRoot, Camera? orthoCamera, Action<bool>? onViewportChange) =>
        (_renderCamera, _modelRoot, _orthoCamera) = (renderCamera, modelRoot, orthoCamera);

    public override void RefreshWidget()
    {
        ClearContent();
        var products = AppManagers.Shop.GetPromotionData(ShopWidgetData!.Promotion)?.ProductsData ?? [];
        // Chunk throws on a size below 1, hence the lower limit. With SizeX 3, seven products make
        // rows of 3, 3 and 1.
        foreach (var row in products.Chunk((int)Math.Max(WidgetLayoutCellSize.SizeX, 1))) BuildRow(row);
    }

    public override void CleanupElement()
    {
        base.CleanupElement();
        foreach (var info in _shopWidgetsInfo) info.WidgetInstance.OrNull()?.CleanupElement();
    }

    private void ClearContent()
    {
        // The tiles are cleaned up while the list still knows them; only then are the list and the
        // objects cleared.
        CleanupElement();
        _shopWidgetsInfo.Clear();
        _rootTransform.Clear();
    }

    private void BuildRow(ProductData[] products)
    {
        if (_layoutGroupCollection.GetAsset(SmartPromotionGroupWidget.LayoutGroupRowName) is not { } template)
        {
            AppLegacyLoggers.Instance.UI.Warning($"No Layout group found for: '{SmartPromotionGroupWidget.LayoutGroupRowName}'");
            return;
        }
        var row = template.Copy(_rootTransform);
        foreach (var product in products)
        {
            var data = new ShopWidgetData { Promotion = ShopWidgetData!.Promotion, PromotionGroupId = ShopWidgetData.PromotionGroupId, Product = product };
            // The template answers for its copies, so a refused product never costs a copy.
            if (!_slotTemplate.ShouldShowWidget(data)) continue;
            var slot = _slotTemplate.Copy(row);
            slot.SetRenderElements(_renderCamera, _modelRoot, _orthoCamera, null);
            slot.BuildElement(data, 0, null);
            _shopWidgetsInfo.Add(new(_slotTemplate, data) { WidgetInstance = slot });
        }
    }
}
