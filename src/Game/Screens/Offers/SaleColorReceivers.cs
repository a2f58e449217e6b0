/*
 * Carries the colours and font styles of a schema onto the labels, images and nested receivers of
 * promotion widgets. Each class gets its own schema type through Paint, which maps the schema's
 * fields to the authored parts. A single nested receiver is handed its piece of the schema by
 * ApplyReceiverData once IsAlive has confirmed it, while arrays are matched with schema entries by
 * position.
 */
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.UI.Schemas;

namespace MAVRO.Screens.Offers;

/// <summary>Colours the cards and popups of promotions.</summary>
public sealed class PromotionColorSchemaReceiver : SchemaColorReceiver<PromotionMixedContentWidgetColorSchema>
{
    [Authored] private Label? _headlineText, _descriptionText, _priceText, _purchaseInspectText, _ribbonText;
    [Authored] private Image? _purchaseOrInspectRibbon, _ribbonBackground;
    [Authored] private TimerColorReceiver? _timerColorReceiver;
    [Authored] private DiscountBadgeColorReceiver? _discountBadgeColorReceiver;
    [Authored] private ThumbnailsContainerColorReceiver? _thumbnailsContainerColorReceiver;
    /// <summary>
    /// Order matters in these three arrays: the element at index 0 takes the first schema entry,
    /// and so on.
    /// </summary>
    [Authored] private StripedBackgroundColorReceiver[] _backgroundColorReceivers = [];
    [Authored] private Image[] _rewardBackgrounds = [];
    [Authored] private Label[] _rewardTexts = [];

    protected override void Paint(PromotionMixedContentWidgetColorSchema schema)
    {
        ApplyFontStyle(_headlineText, schema.Headline);
        ApplyFontStyle(_descriptionText, schema.Description);
        ApplyFontStyle(_priceText, schema.PriceFontData);
        ApplyFontStyle(_purchaseInspectText, schema.InspectFontData);
        ApplyColor(_purchaseOrInspectRibbon, schema.PurchaseDisplayBackgroundColor);
        // A timer, badge or thumbnail container that is absent is passed over, and the rest of the
        // schema is still applied.
        if (_timerColorReceiver.IsAlive()) ApplyReceiverData(_timerColorReceiver, schema.TimerColorData);
        if (_discountBadgeColorReceiver.IsAlive()) ApplyReceiverData(_discountBadgeColorReceiver, schema.DiscountBadgeColorData);
        if (_thumbnailsContainerColorReceiver.IsAlive()) ApplyReceiverData(_thumbnailsContainerColorReceiver, schema.ThumbnailColorData);
        // Zip stops at the shorter side. With 3 receivers and 2 entries the third receiver is not
        // painted here, and with 2 receivers and 3 entries the last entry goes unused.
        foreach (var (receiver, data) in _backgroundColorReceivers.Zip(schema.BackgroundColorsData)) ApplyReceiverData(receiver, data);
        // RewardLayoutData feeds both loops: entry 0 gives its BaseColor to the first background
        // and its LabelFontColor to the first text. Backgrounds and texts must therefore be listed
        // in the same order of rewards.
        foreach (var (background, data) in _rewardBackgrounds.Zip(schema.RewardLayoutData)) ApplyColor(background, data.BaseColor);
        foreach (var (text, data) in _rewardTexts.Zip(schema.RewardLayoutData)) ApplyFontStyle(text, data.LabelFontColor);
        ApplyColor(_ribbonBackground, schema.RibbonBackgroundColor);
        ApplyFontStyle(_ribbonText, schema.RibbonFontData);
    }
}

/// <summary>Colours the single things of the shop.</summary>
public sealed class PromotionSingleItemColorReceiver : SchemaColorReceiver<PromotionSingleItemWidgetColorSchema>
{
    [Authored] private Label? _priceText, _ownedText;
    [Authored] private Image? _priceRibbon, _ownedRibbon;
    [Authored] private StripedBackgroundColorReceiver? _bgColorReceiver, _ownedBgColorReceiver;
    /// <summary>
    /// Not authored but handed in through the setter, which only stores it. Colours reach it in the
    /// next Paint, so it has to be set before that; while it is null, Paint skips it.
    /// </summary>
    private RewardContainerColorReceiver? _rewardContainerColorReceiver;

    /// <summary>The container of the thing comes with the thing.</summary>
    public void SetRewardContainerColorReceiver(RewardContainerColorReceiver? receiver) => _rewardContainerColorReceiver = receiver;

    protected override void Paint(PromotionSingleItemWidgetColorSchema schema)
    {
        if (_rewardContainerColorReceiver.IsAlive()) ApplyReceiverData(_rewardContainerColorReceiver, schema.RewardColorData);
        // The price parts and the owned parts are both coloured on each pass, so Paint needs no
        // knowledge of whether the thing is owned.
        ApplyFontStyle(_priceText, schema.PriceFontData);
        ApplyFontStyle(_ownedText, schema.LabelOwnedFontData);
        ApplyColor(_priceRibbon, schema.PriceRibbonColor);
        ApplyColor(_ownedRibbon, schema.OwnedRibbonColor);
        if (_bgColorReceiver.IsAlive()) ApplyReceiverData(_bgColorReceiver, schema.BgColorData);
        if (_ownedBgColorReceiver.IsAlive()) ApplyReceiverData(_ownedBgColorReceiver, schema.OwnedBgColorData);
    }
}

/// <summary>Colours coins and keys on sale.</summary>
public sealed class CurrencySalesColorSchemaReceiver : SchemaColorReceiver<CurrencySaleWidgetColorSchema>
{
    [Authored] private Label? _productText, _productDiscountText, _bannerText, _headline, _description, _purchaseDisplayPriceText, _purchaseDisplayInspectText;
    [Authored] private Image? _crossingOutImage, _purchaseDisplayBackground;
    [Authored] private Image[] _bannerBg = [];
    [Authored] private StripedBackgroundColorReceiver? _backgroundColorReceiver;
    [Authored] private TimerColorReceiver? _timerColorReceiver;

    protected override void Paint(CurrencySaleWidgetColorSchema schema)
    {
        // Most texts here take a plain colour; only the price and inspect labels of the purchase
        // display take font data.
        ApplyColor(_productText, schema.ProductText);
        ApplyColor(_productDiscountText, schema.DiscountProductText);
        ApplyColor(_crossingOutImage, schema.CrossingOut);
        ApplyColors(_bannerBg, schema.BannerBg);
        ApplyColor(_bannerText, schema.BannerText);
        // There is a single striped background, so only the first entry of BackgroundColorsData is
        // used. A null or empty list fails the pattern and leaves the background as it was.
        if (_backgroundColorReceiver.IsAlive() && schema.BackgroundColorsData is [var background, ..]) ApplyReceiverData(_backgroundColorReceiver, background);
        ApplyColor(_headline, schema.HeadlineText);
        ApplyColor(_description, schema.DescriptionText);
        ApplyFontStyle(_purchaseDisplayPriceText, schema.PriceFontData);
        ApplyFontStyle(_purchaseDisplayInspectText, schema.InspectFontData);
        ApplyColor(_purchaseDisplayBackground, schema.PurchaseDisplayBackgroundColor);
        if (_timerColorReceiver.IsAlive()) ApplyReceiverData(_timerColorReceiver, schema.TimerColorData);
    }
}
