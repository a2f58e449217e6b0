/*
 * Fills a product's card with its name, description, picture, price and buttons, and reports taps
 * to whoever set it up. SetData stores the product, looks up its ad placement, keeps the three
 * callbacks and then calls Refresh, which settles IsOwned before the visuals and buttons that
 * depend on it. InitializeButtons then decides between the purchase and the ad button. A purchase
 * tap only reaches the callback, while a watched film grants its reward here first and is reported
 * afterwards.
 */
using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Content.Visuals;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
using MAVRO.Screens.Films;
using MAVRO.Screens.ItemVisuals;
using MAVRO.Screens.Purchase;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Shop;

/// <summary>The card of a product: what it is and what it costs. It never buys; whoever shows it hears of a tap and decides.</summary>
public class ProductWidget : Component
{
    [Authored] private RichTextLocalized? _productName, _productDescription;
    [Authored] private PriceDisplay? _priceDisplay;
    [Authored] private ImageLoader? _productIconLoader;
    [Authored] private SceneObject? _ownedGroup;
    [Authored] private MAVROButton? _purchaseButton;
    [Authored] private AdsButtonWidget? _watchAdButton;

    /// <summary>On the picture of what is owned, which fades.</summary>
    [Authored] private SceneObject? _ownedMark;
    [Authored] private CanvasGroup? _picture;

    /// <summary>For stacks: their names don't say how many there are.</summary>
    [Authored] private bool _showsAmount;

    /// <summary>
    /// Both read ProductData when called, so one pair made in the constructor serves whichever
    /// product the card holds at the time.
    /// </summary>
    private readonly Func<string> _getName, _getDescription;
    private Action<ProductData>? _onTryPurchaseCallback;
    private Action<RewardItemData>? _onTryWatchAdSuccessCallback;
    private Action? _onTryWatchAdFailureCallback;
    private AdPlacementData? _adPlacementData;
    /// <summary>
    /// Name of the picture last requested, so that a Refresh with the same one starts no second
    /// load.
    /// </summary>
    private string? _shownIcon;

    public ProductWidget() => (_getName, _getDescription) = (GetName, () => GetText(ProductData?.Description));

    public ProductData? ProductData { get; private set; }
    public bool IsOwned { get; private set; }

    /// <param name="onWatchAdSuccess">Hears what the film has brought.</param>
    public virtual void SetData(ProductData? product, Action<ProductData>? onTryPurchase = null, Action<RewardItemData>? onWatchAdSuccess = null, Action? onWatchAdFailure = null)
    {
        ProductData = product;
        _adPlacementData = product?.GetAdPlacement is { Length: > 0 } placement ? AppManagers.AdPlacements.GetAdPlacementData(placement) : null;
        (_onTryPurchaseCallback, _onTryWatchAdSuccessCallback, _onTryWatchAdFailureCallback) = (onTryPurchase, onWatchAdSuccess, onWatchAdFailure);
        Refresh();
    }

    public virtual void Refresh()
    {
        // Without a product only the buttons are updated, and InitializeButtons then hides the
        // purchase button.
        if (ProductData is not { } product)
        {
            InitializeButtons();
            return;
        }
        IsOwned = AppManagers.Shop.IsProductOwned(product);
        SetNameAndDescription(product);
        SetProductItemVisuals(product);
        SetPrice(product);
        InitializeButtons();
    }

    public virtual void SetRenderElements(Camera? renderCamera, Transform? modelRoot) { }
    public virtual void Cleanup() { }

    /// <summary>The name of its picture. Tokens look different each season; couriers and boards have pictures of their own.</summary>
    public static string? GetIcon(ProductData product) => product switch
    {
        { Icon.Length: > 0 } => product.Icon,
        { ProductType: ProductType.SeasonHuntToken } => $"pictures/icons/hunt_token_{SeasonLook.Token}_preview",
        { ProductType: ProductType.Character or ProductType.Hoverboard } when product.GetMainItem() is { } item => ItemPictures.NameOf(item),
        _ => null
    };

    protected virtual void InitializeButtons()
    {
        // The film is offered only if the ad button exists, the product isn't owned, a placement
        // was found and its cap isn't reached.
        var isForAd = _watchAdButton.IsAlive() && !IsOwned && _adPlacementData is { } placement && !AppManagers.AdPlacements.IsAdPlacementCapped(placement);
        if (_purchaseButton.IsAlive())
        {
            // With an owned group, the purchase button makes way for it once the product is owned.
            // The next line can only hide the button, so it has the last word: with a film on
            // offer and IsBuyableWithoutAds false, only the ad button remains.
            if (_ownedGroup.IsAlive()) _purchaseButton.SceneObject.Active = !IsOwned;
            if (ProductData == null || (isForAd && !ProductData.IsBuyableWithoutAds)) _purchaseButton.SceneObject.Active = false;
            // Refresh can run many times on one card; removing before adding keeps a tap from
            // being reported more than once.
            _purchaseButton.OnClick.Remove(OnPurchaseButtonPressed);
            _purchaseButton.OnClick.Add(OnPurchaseButtonPressed);
        }
        if (!_watchAdButton.IsAlive()) return;
        StopListeningToAds();
        _watchAdButton.OnWatchedAdSuccess.Add(HandleWatchAdSuccess);
        // The placement's own reward goes before the product's items, the same preference
        // HandleWatchAdSuccess follows when it grants.
        _watchAdButton.Gifts = () => _adPlacementData?.Reward is { } reward ? [reward] : ProductData?.Items ?? [];
        _watchAdButton.OnWatchedAdFailure.Add(HandleWatchAdFailure);
        if (isForAd) _watchAdButton.Initialize(_adPlacementData);
        else _watchAdButton.Hide();
    }

    protected virtual void SetProductItemVisuals(ProductData product)
    {
        if (_ownedGroup.IsAlive()) _ownedGroup.Active = IsOwned;
        if (_ownedMark.IsAlive()) _ownedMark.Active = IsOwned;
        if (_picture.IsAlive()) _picture.Alpha = IsOwned ? 0.5f : 1;
        var icon = GetIcon(product);
        if (!_productIconLoader.IsAlive() || string.IsNullOrEmpty(icon) || icon == _shownIcon) return;
        _shownIcon = icon;
        _productIconLoader.Request(icon, null);
    }

    protected virtual void SetNameAndDescription(ProductData product)
    {
        Show(_productName, _getName);
        Show(_productDescription, _getDescription);
    }

    protected virtual void SetPrice(ProductData product)
    {
        if (_priceDisplay.IsAlive()) _priceDisplay.SetPrice(product);
    }

    protected override void OnDestroyed()
    {
        // The card lets go of the buttons' events, so that a button that outlives it can't call
        // into it.
        if (_purchaseButton != null) _purchaseButton.OnClick.Remove(OnPurchaseButtonPressed);
        if (_watchAdButton != null) StopListeningToAds();
    }

    private static void Show(RichTextLocalized? text, Func<string> get)
    {
        if (!text.IsAlive()) return;
        // The function is called here just to learn whether there is any text; an empty result
        // hides the whole object.
        text.SceneObject.Active = get().Length > 0;
        text.SetText(get);
    }

    private static string GetText(string? key) => string.IsNullOrEmpty(key) ? "" : AppManagers.Localization.GetString(key);

    private string GetName()
    {
        if (ProductData == null) return "";
        // A currency stack of 500 shows its amount, while a stack of 1 or an item that isn't
        // currency falls through to the ordinary name.
        if (_showsAmount && ProductData.GetMainItem() is { IsCurrency: true, Value: > 1 } stack) return stack.Value.ToFormattedNumber();
        return ProductLook.GetName(ProductData);
    }

    private void StopListeningToAds()
    {
        _watchAdButton!.OnWatchedAdSuccess.Remove(HandleWatchAdSuccess);
        _watchAdButton.OnWatchedAdFailure.Remove(HandleWatchAdFailure);
    }

    private void OnPurchaseButtonPressed()
    {
        if (ProductData != null) _onTryPurchaseCallback?.Invoke(ProductData);
    }

    private void HandleWatchAdSuccess()
    {
        // A placement with its own reward has just that added to the wallet. Otherwise the whole
        // product is processed as if purchased, and its first item stands for it in the callback,
        // so the product needs at least one item.
        if (_adPlacementData?.Reward is { } reward) AppManagers.Rewards.AddRewardToWallet(reward, RewardOrigin.RewardedVideo, forceQueue: false);
        else
        {
            reward = ProductData!.Items[0];
            AppManagers.Shop.ProcessPurchasedProduct(ProductData);
        }
        _onTryWatchAdSuccessCallback?.Invoke(reward);
    }

    private void HandleWatchAdFailure()
    {
        _watchAdButton!.Initialize(_adPlacementData!.ID);
        _onTryWatchAdFailureCallback?.Invoke();
    }
}
