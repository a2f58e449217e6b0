/*
 * Shows the first product of a promotion in a ProductWidget and sends its purchase taps to the
 * promotion's own action.
 */
using MAVRO.Economy.Shop;
using MAVRO.Engine.Drawing;
using MAVRO.Notices.Badges;

namespace MAVRO.Screens.Shop.Promotions;

/// <summary>A promotion of one product.</summary>
public class DefaultPromotionShopWidget : BasePromotionShopWidget
{
    [Authored] private ProductWidget _productWidget;

    public override string GetBreadcrumbNotificationPath(ShopWidgetData data) => string.IsNullOrEmpty(data.Promotion) ? "" : InGameNotificationsHelper.StoreLimitedTimeProducts(data.Promotion);

    public override void SetRenderElements(Camera? renderCamera, Transform? modelRoot, Camera? orthoCamera, Action<bool>? onViewportChange) =>
        _productWidget.SetRenderElements(renderCamera, modelRoot);

    public override void CleanupElement()
    {
        base.CleanupElement();
        _productWidget.OrNull()?.Cleanup();
    }

    /// <summary>
    /// These checks come before the base one so that BuildProducts can take the first product
    /// without looking again.
    /// </summary>
    protected override bool TryValidatePromotion() => PromotionData!.ProductsData switch
    {
        null => Complain("Promotion {0} has not been initialized.", PromotionData.ID),
        { Count: 0 } => Complain("Promotion {0} has no products! It that's intended, it shouldn't use widget {1}", PromotionData.ID, SceneObject.Name),
        _ => base.TryValidatePromotion()
    };

    /// <summary>
    /// The product handed to the callback is ignored, as the action belongs to the whole promotion.
    /// </summary>
    protected override void BuildProducts() => _productWidget.SetData(PromotionData!.ProductsData![0], _ => HandleOnClickPromotionButton());
}
