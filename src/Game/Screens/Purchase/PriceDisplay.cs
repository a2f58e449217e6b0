using System.Globalization;
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Base.Logging;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.Screens.ItemVisuals;

namespace MAVRO.Screens.Purchase;

/// <summary>Shows a price of any kind, and by its colour whether the purse holds as much. <c>ui/price</c> has one.</summary>
public sealed class PriceDisplay : Component
{
    private const string FreeTextId = "free", BuyKey = "ui.city.buy";

    [Authored] private Label _priceText;
    [Authored] private Image? _currencyIcon;
    [Authored] private SceneObject? _buyWithAdsRoot;

    /// <summary>One of these is shown, where there are several.</summary>
    [Authored] private SceneObject? _affordableRoot, _missingRoot, _freeRoot;

    /// <summary>The same price once more, as it looks while something is missing.</summary>
    [Authored] private Label? _missingText;
    [Authored] private Image? _missingIcon;

    private ProductData? _product;
    private Currency? _currentCurrency;
    private Func<string>? _text;

    /// <summary>What it costs now, and from then on what it costs when a sale has begun or ended: what is shown is what is paid.</summary>
    public void SetPrice(ProductData product)
    {
        if (product.Cost != null) SetPrice(product.Cost);
        _product = product;
    }

    public void SetPrice(Currency currency)
    {
        _product = null;
        if (currency.IsAdCost && !_buyWithAdsRoot.IsAlive())
        {
            AppLegacyLoggers.Instance.UI.Error("Trying to show an ads price, but not visual root has been assigned");
            return;
        }
        _currentCurrency = currency;
        if (currency.IsAdCost)
        {
            HidePrice();
            _buyWithAdsRoot!.Active = true;
        }
        else if (currency.IsIAP) Show(GetRealPrice, withIcon: false);
        else if (currency.Value == 0) Show(static () => LocalizationHelper.GetStoreText(FreeTextId), withIcon: false);
        else Show(() => currency.Value.ToFormattedNumber(), withIcon: true);
    }

    /// <summary>How far one is with the tokens that it takes.</summary>
    /// <param name="format">With the tokens one has, and those that are needed.</param>
    public void SetTokenPrice(Currency currency, int currentTokens, string format)
    {
        _currentCurrency = currency;
        Show(() => string.Format(CultureInfo.InvariantCulture, format, currentTokens, currency.Value), withIcon: true);
    }

    /// <summary>Other words in place of a price.</summary>
    public void ForcePriceText(Func<string> text, bool showIcon) => Show(text, showIcon);

    public void HidePrice()
    {
        Show(static () => "", withIcon: false);
        Switch(null);
    }

    protected override void OnEnabled()
    {
        Listen(GameDataManager.Instance.OnGameDataProcessed, FollowProduct);
        Listen(AppManagers.IAP.OnProductsFetched, RefreshText);
        Listen(AppManagers.Localization.OnLocalizationLoaded, RefreshText);
        if (AppManagers.Profiles.Current is { } profile) Listen(profile.Wallet.OnCurrencyUpdated, OnCurrencyUpdated);
        FollowProduct();
        RefreshText();
        ShowWhetherAffordable();
    }

    private void FollowProduct()
    {
        if (_product is { Cost: { } cost } product && cost != _currentCurrency) SetPrice(product);
    }

    private void OnCurrencyUpdated(Currency currency, int change, RewardOrigin origin)
    {
        if (currency.CurrencyType == _currentCurrency?.CurrencyType) ShowWhetherAffordable();
    }

    /// <summary>The store names it, once it has answered.</summary>
    private string GetRealPrice() =>
        AppManagers.IAP.GetProduct(_currentCurrency!.IAPId)?.Metadata.LocalizedPriceString is { Length: > 0 } price ? price : AppManagers.Localization.GetString(BuyKey);

    private void Show(Func<string> text, bool withIcon)
    {
        _text = text;
        RefreshText();
        if (_buyWithAdsRoot.IsAlive()) _buyWithAdsRoot.Active = false;
        var icon = withIcon && _currentCurrency != null ? SystemProvider.Instance.GetSystem<UIItemVisualsSystem>()?.GetCurrencyIcon(_currentCurrency.CurrencyType) : null;
        SetIcon(_currencyIcon, icon);
        SetIcon(_missingIcon, icon);
        ShowWhetherAffordable();
    }

    private void RefreshText()
    {
        if (_text == null) return;
        _priceText.Text = _text();
        if (_missingText.IsAlive()) _missingText.Text = _priceText.Text;
    }

    private static void SetIcon(Image? image, Sprite? icon)
    {
        if (!image.IsAlive()) return;
        image.Sprite = icon;
        image.SceneObject.Active = icon != null;
    }

    private void ShowWhetherAffordable()
    {
        if (_currentCurrency is not { IsAdCost: false } price) return;
        if (price is { IsIAP: false, Value: 0 } && _freeRoot.IsAlive()) Switch(_freeRoot);
        else Switch(_missingRoot.IsAlive() && AppManagers.Profiles.Current?.Wallet.CanAfford(price) == false ? _missingRoot : _affordableRoot);
    }

    private void Switch(SceneObject? shown)
    {
        foreach (var root in (ReadOnlySpan<SceneObject?>)[_affordableRoot, _missingRoot, _freeRoot])
            if (root.IsAlive()) root.Active = root == shown;
    }
}
