/*
 * Sells a pack of currency and, when the product replaces another in a sale, shows the old amount
 * as well as the new one. BuildProduct works out the amounts, the colour schema and the added
 * percentage in _more; RefreshWidget, after its base call, reads _more to decide on the banner and
 * its text. The three text getters look at the current product when called.
 */
using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Content.Localization;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Shop;
using MAVRO.Notices.Badges;
using MAVRO.Screens.Purchase;
using MAVRO.UI.Schemas;

namespace MAVRO.Screens.Shop.Products;

/// <summary>Coins or keys. On sale it says how many there were before.</summary>
public sealed class CurrencyShopWidget : ProductShopWidget
{
    [Authored] private RichTextLocalized _previousProductName, _currentProductName;
    [Authored] private PurchaseDisplay _purchaseDisplay;
    [Authored] private SceneObject? _bannerGroup;
    [Authored] private RichTextLocalized? _bannerText;
    [Authored] private UIElementColorReceiver? _colorSchemaReceiver;

    private readonly Func<string> _getPrevious, _getCurrent, _getBanner;

    /// <summary>What a sale adds, in words. None without one.</summary>
    private string? _more;

    public CurrencyShopWidget() => (_getPrevious, _getCurrent, _getBanner) =
        (() => GetAmount(ProductData?.ProductSalesInfo?.ReplacedProduct), () => GetAmount(ProductData), () => _more ?? AppManagers.Localization.GetString(ShopWidgetData!.Text!));

    /// <summary>
    /// Currency can be bought again and again, so the purchase display is never told that it is
    /// owned.
    /// </summary>
    protected override bool IsAlreadyOwned => false;

    public override string GetBreadcrumbNotificationPath(ShopWidgetData data) => data.Product?.ProductSalesInfo == null
        ? base.GetBreadcrumbNotificationPath(data)
        : InGameNotificationsHelper.CoinOrKeySaleNotification;

    public override void RefreshWidget()
    {
        base.RefreshWidget();
        var hasBanner = !string.IsNullOrEmpty(ShopWidgetData!.Text) || _more != null;
        if (_bannerGroup.IsAlive()) _bannerGroup.Active = hasBanner;
        if (hasBanner && _bannerText.IsAlive()) _bannerText.SetText(_getBanner);
        if (ProductData?.Cost is { } cost) _purchaseDisplay.Refresh(PurchaseDisplayState.Purchase, cost, IsAlreadyOwned);
    }

    protected override void BuildProduct()
    {
        base.BuildProduct();
        // Holds without a sale; a sale replaces it with the schema of its display data.
        var schema = _colorSchemaReceiver.OrNull()?.DefaultColorSchemaId;
        var replaced = ProductData!.ProductSalesInfo?.ReplacedProduct;
        _previousProductName.SceneObject.Active = replaced != null;
        // Cleared first, so that a percentage from an earlier product can't show up in the banner.
        _more = null;
        if (replaced != null)
        {
            _previousProductName.SetText(_getPrevious);
            var display = AppManagers.Shop.GetPromotionDisplayDataBySubtypeForProduct(PromotionShopWidgetType.CurrencyPack, replaced.Id, ProductData.Id)?.SharedDisplayData;
            schema = display?.ColorSchema;
            // The test for more than zero keeps the division below valid, and 100f makes it a
            // floating-point one. From 1000 to 1500 gives 50; from 800 to 900 gives 12.5, which
            // MathF.Round takes to the even 12.
            if (display?.AddedValueTextKey is { Length: > 0 } key && replaced.GetMainItem()?.Value is > 0 and var before)
                _more = AppManagers.Localization.FormatString(key, (int)MathF.Round(100f * (ProductData.GetMainItem()!.Value - before) / before));
        }
        _currentProductName.SetText(_getCurrent);
        ApplySchema(schema);
    }

    private static string GetAmount(ProductData? product) => product?.GetMainItem() is { } item ? LocalizationHelper.GetShortenCurrencyValue(item) : "";

    private void ApplySchema(string? schema)
    {
        if (!_colorSchemaReceiver.IsAlive()) return;
        // Without a schema the colours stay as they are and only a warning is logged.
        if (string.IsNullOrEmpty(schema)) AppLegacyLoggers.Instance.UI.Warning("[CurrencyShopWidget] ColorSchemaID provided not valid!");
        else _colorSchemaReceiver.ApplySchema(schema);
    }
}
