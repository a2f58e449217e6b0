/*
 * Adds views of the first two items of the promotion's first product to the ordinary product card.
 */
using MAVRO.Base.Logging;
using MAVRO.Screens.ItemVisuals;

namespace MAVRO.Screens.Shop.Promotions;

/// <summary>A promotion of one bundle, whose main thing is shown large.</summary>
public sealed class BundleWithHighlightPromotionWidget : DefaultPromotionShopWidget
{
    [Authored] private BaseRewardWidget? _highlightedItemWidget;

    /// <summary>What comes with it.</summary>
    [Authored] private BaseRewardWidget? _secondItemWidget;

    public override void CleanupElement()
    {
        base.CleanupElement();
        _highlightedItemWidget.OrNull()?.Cleanup();
        _secondItemWidget.OrNull()?.Cleanup();
    }

    protected override void BuildProducts()
    {
        base.BuildProducts();
        // DefaultPromotionShopWidget has already turned away a missing or empty product list, so
        // index 0 exists; the item list has had no such check.
        var items = PromotionData!.ProductsData![0].Items;
        if (items.Count == 0)
        {
            AppLegacyLoggers.Instance.UI.Warning("BundleWithHighlightPromotionWidget - Promotion product needs at least 1 item!");
            return;
        }
        _highlightedItemWidget.OrNull()?.SetData(items[0]);
        if (!_secondItemWidget.IsAlive()) return;
        // With a single item the second view is hidden, and a third or later item gets no view of
        // its own here.
        _secondItemWidget.SceneObject.Active = items.Count > 1;
        if (items.Count > 1) _secondItemWidget.SetData(items[1]);
    }
}
