/*
 * Works out anew on each Refresh which banner is due: the advert first, then a promotion, then the
 * coin doubler or the way to the shop. Results of adverts and purchases lead back to Refresh, so
 * the choice is made in one place from the promotion, the product and the failed payment
 * remembered here. OnEnabled just connects the controls, so whoever shows the banner has to call
 * Refresh.
 */
using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Base.Logging;
using MAVRO.Content;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Screens.Films;
using MAVRO.Screens.Offers;
using MAVRO.Screens.Purchase;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Run.Results;

/// <summary>One offer after a run, below that of the coins: a gift for an advert, what is on offer these days, or coins that count twice from now on. Who has that, is offered it beside the coins, or couldn't pay for it, is shown the way to the shop.</summary>
public sealed class EndRunBanner : Component
{
    /// <summary>Under which gifts after one run are counted.</summary>
    public const string EndRunAdPlacementID = "dailyVideo_endRun";

    [Authored] private SceneObject _adsBanner, _coinDoublerBanner, _gotoShopBanner, _promotionBannerRoot;

    /// <summary>How promotions look here. The first also stands for kinds that have none.</summary>
    [Authored] private EndRunPromotionBannerMapping[] _endRunPromotionBannerCollection = [];
    [Authored] private DailyVideoAdWatchingControl _dailyVideoControl;
    [Authored] private MAVROButton _coinDoublerButton, _gotoShopButton;
    [Authored] private PriceDisplay _buyDoubleCoinsPriceDisplay;
    private ProductData? _doubleCoinsProduct;
    private ScheduledPromotionData? _promotion;
    private EndRunSingleProductPromoWidget? _currentPromoWidget;
    private bool _hasFailedToPay;
    private readonly PurchaseFlowController _purchaseFlowController;

    public EndRunBanner() => _purchaseFlowController = new(this);

    private static bool ShouldShowAds
    {
        get
        {
            var (adverts, cap) = (AppManagers.AdPlacements, AppManagers.AdPlacements.GetDailyVideoEndRunCap());
            // A cap below 1 means no limit per session. With a cap of 2 the gift is offered after
            // 0 or 1 views, not after 2; the cap of the placement itself applies as well.
            return AppCore.Network.IsAvailable
                && !adverts.IsAdPlacementCapped(AdPlacementOptionsId.DailyVideoID)
                && (cap < 1 || adverts.GetSessionViews(EndRunAdPlacementID) < cap);
        }
    }

    /// <summary>The player has tried, and is none the richer since.</summary>
    private bool IsTooDear => _hasFailedToPay && _doubleCoinsProduct is { Cost: { } price } && !AppManagers.Profiles.Current.Wallet.CanAfford(price);

    /// <summary>Prices, offers and what the player has may change while the screen is open.</summary>
    public void Refresh()
    {
        SceneObject.Active = EndRunCoinWidget.HasOffers;
        if (!SceneObject.Active) return;
        // Asked once, so that all the banners below go by the same answer.
        var hasFilm = ShouldShowAds;
        // Null takes an earlier promotion away. This runs before isFree, which reads the
        // _promotion set here.
        ShowPromotion(hasFilm ? null : AppManagers.Shop.GetActivePromotionByDisplayType(DisplayInfoType.EndRunBanner));
        // Has to be fetched before isDoublerGone, because IsTooDear compares the wallet with this
        // product's cost.
        _doubleCoinsProduct = AppManagers.Shop.GetCoinDoublerProduct();
        var isFree = !hasFilm && _promotion == null;
        var isDoublerGone = EndRunCoinWidget.OwnsCoinDoubler || EndRunCoinWidget.HasGivenBonusCoins || IsTooDear;
        // If the doubler isn't gone but the shop has no such product, neither this banner nor the
        // next is shown.
        _coinDoublerBanner.Active = isFree && !isDoublerGone && _doubleCoinsProduct != null;
        _gotoShopBanner.Active = isFree && isDoublerGone && GameContent.Library.Has("views/" + ViewConfigIds.UiStoreView);
        if (_doubleCoinsProduct != null) _buyDoubleCoinsPriceDisplay.SetPrice(_doubleCoinsProduct);
        // The advert control is set up just when its banner goes from off to on; further refreshes
        // leave it undisturbed.
        if (_adsBanner.Active == hasFilm) return;
        _adsBanner.Active = hasFilm;
        if (hasFilm) _dailyVideoControl.Initialize(AppManagers.AdPlacements.GetAdPlacementData(AdPlacementOptionsId.DailyVideoID));
    }

    protected override void OnEnabled()
    {
        Listen(_coinDoublerButton.OnClick, Buy);
        Listen(_gotoShopButton.OnClick, GoToShop);
        Listen(_dailyVideoControl.OnAdWatchedSuccess, OnDailyVideoWatched);
        Listen(_dailyVideoControl.OnAdWatchedFailed, Refresh);
        Listen(_dailyVideoControl.OnAdRequestFailed, Refresh);
    }

    private static void GoToShop() => UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiStoreView, null);

    private void ShowPromotion(ScheduledPromotionData? promotion)
    {
        // Keeps the widget while the promotion is the same, instead of building it again on each
        // Refresh.
        if (promotion == _promotion) return;
        _promotion = promotion;
        _currentPromoWidget.OrNull()?.SceneObject.Destroy();
        if (promotion?.PromotionData is not { EndRunBannerDisplayData: { } display } data) return;
        var type = PromotionsHelper.GetEndRunBannerTypeByPromotionProduct(data);
        var mapping = Array.Find(_endRunPromotionBannerCollection, mapping => mapping.Type == type);
        if (mapping == null) AppLegacyLoggers.Instance.UI.Warning($"[EndRunBanner] Invalid PromotionEndRunBannerWidgetType {type}");
        // A kind without a mapping gets the first one after the warning, so the collection needs
        // at least one entry.
        _currentPromoWidget = (mapping ?? _endRunPromotionBannerCollection[0]).WidgetTemplate.Copy(_promotionBannerRoot);
        _currentPromoWidget.SetData(display, promotion);
    }

    private void OnDailyVideoWatched(RewardItemData gift)
    {
        // Counted before Refresh, because ShouldShowAds reads the count: with a cap of 1 the
        // advert is gone at once.
        AppManagers.AdPlacements.AddSessionVisualization(EndRunAdPlacementID);
        Refresh();
    }

    private void Buy() => _purchaseFlowController.DoPurchase(_doubleCoinsProduct, Refresh, OnNotBought);

    private void OnNotBought()
    {
        // Stays set, but hides the doubler just while the wallet can't afford it; with enough in
        // the wallet the offer can return at the next Refresh.
        _hasFailedToPay = true;
        Refresh();
    }
}

[Authored]
public sealed class EndRunPromotionBannerMapping
{
    public PromotionEndRunBannerWidgetType Type;
    public EndRunSingleProductPromoWidget WidgetTemplate = null!;
}
