/*
 * Fills a promotion strip with headline, picture, badge, colours and contents, and ties its button
 * to the action PromotionsHelper picks for that promotion.
 */
using MAVRO.App;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Economy.Promotions;
using MAVRO.Screens.ItemVisuals;
using MAVRO.Screens.Offers;
using MAVRO.Screens.Purchase;
using MAVRO.Screens.Shop;
using MAVRO.UI.Controls;

namespace MAVRO.Run.Results;

/// <summary>A promotion on a strip. A tap does what the promotion calls for.</summary>
public sealed class EndRunSingleProductPromoWidget : Component
{
    [Authored] private RichTextLocalized _headlineText;
    [Authored] private RichTextLocalized? _badgeText;
    [Authored] private MAVROButton _button;
    [Authored] private SceneObject? _badgeRoot;
    [Authored] private ImageLoader _promoImageLoader;
    [Authored] private ThumbnailsElasticRowWidget? _thumbnailsElasticRowWidget;
    [Authored] private PromotionColorSchemaReceiver? _colorSchemaReceiver;
    private readonly PurchaseFlowController _purchaseFlowController;

    /// <summary>
    /// A field initialiser can't use this, so the controller is made here.
    /// </summary>
    public EndRunSingleProductPromoWidget() => _purchaseFlowController = new(this);

    /// <summary>Without a picture of its own, what is sold is shown.</summary>
    public void SetData(BasePromotionDisplayData display, ScheduledPromotionData promotion)
    {
        // PromotionData has to be there. The shared display data may be missing, and each use
        // below allows for that.
        var (data, shared, texts) = (promotion.PromotionData!, display.SharedDisplayData, AppManagers.Localization);
        _headlineText.SetText(() => texts.GetString(shared?.HeadlineTextKey ?? ""));
        var hasPicture = !string.IsNullOrEmpty(display.BackgroundImageId);
        // The icon is that of the first product. With neither picture nor products, the request
        // still goes out with the empty BackgroundImageId.
        _promoImageLoader.Request(!hasPicture && data.ProductsData is [var product, ..] ? ProductWidget.GetIcon(product) : display.BackgroundImageId);
        // An added value of 0 hides the badge, and its text is set only if there is a key for it.
        _badgeRoot.OrNull()?.Active = data.AdvertisedAddedValueAmount > 0;
        if (shared?.AddedValueTextKey is { Length: > 0 } key) _badgeText.OrNull()?.SetText(() => texts.FormatString(key, data.AdvertisedAddedValueAmount));
        // Without this, a second SetData would leave the earlier promotion's action on the button,
        // and one tap would run both.
        _button.RemoveAllListeners();
        _button.OnClick.Add(PromotionsHelper.GetAction(_purchaseFlowController, display, promotion, queuePopup: false));
        if (!string.IsNullOrEmpty(shared?.ColorSchema)) _colorSchemaReceiver.OrNull()?.ApplySchema(shared.ColorSchema);
        if (data.GetConsumablesFromPromoBundle() is { Count: > 0 } contents) _thumbnailsElasticRowWidget.OrNull()?.SetData(contents);
    }

    protected override void OnDestroyed() => _thumbnailsElasticRowWidget.OrNull()?.Cleanup();
}
