using MAVRO.Ads.Buttons;
using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Content;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Screens.Purchase;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Run.Results;

/// <summary>One offer after a run: a gift for an advert, or coins that count twice from now on. Who has that is shown the way to the shop.</summary>
public sealed class EndRunBanner : Component
{
    /// <summary>Under which gifts after one run are counted.</summary>
    public const string EndRunAdPlacementID = "dailyVideo_endRun";

    private const string CoinDoublerId = "coin_doubler";

    [Authored] private SceneObject _adsBanner, _coinDoublerBanner, _gotoShopBanner;
    [Authored] private DailyVideoAdWatchingControl _dailyVideoControl;
    [Authored] private MAVROButton _coinDoublerButton, _gotoShopButton;
    [Authored] private PriceDisplay _price;
    private ProductData? _doubleCoinsProduct;
    private readonly PurchaseFlowController _purchases;

    public EndRunBanner() => _purchases = new(this);

    private static bool OwnsCoinDoubler => AppManagers.Profiles.Current.Upgrades.HasModifierFor(EndRunCoinWidget.DoubleCoins);

    private static bool ShouldShowAds
    {
        get
        {
            var (adverts, cap) = (AppManagers.AdPlacements, AppManagers.AdPlacements.GetDailyVideoEndRunCap());
            return EndRunCoinWidget.OffersGift && AppCore.Network.IsAvailable && !adverts.IsAdPlacementCapped(AdPlacementOptionsId.DailyVideoID) && (cap < 1 || adverts.GetSessionViews(EndRunAdPlacementID) < cap);
        }
    }

    /// <summary>Prices and what the player has may change while the screen is open.</summary>
    public void Refresh()
    {
        _doubleCoinsProduct = GameDataManager.Instance.Products?.Products.GetValueOrDefault(CoinDoublerId);
        var hasFilm = ShouldShowAds;
        _coinDoublerBanner.Active = !hasFilm && !OwnsCoinDoubler && _doubleCoinsProduct != null;
        _gotoShopBanner.Active = !hasFilm && OwnsCoinDoubler && GameContent.Library.Has("views/" + ViewConfigIds.UiStoreView);
        if (_doubleCoinsProduct?.Cost is { } price) _price.SetPrice(price);
        if (_adsBanner.Active == hasFilm) return;
        _adsBanner.Active = hasFilm;
        if (hasFilm) _dailyVideoControl.Initialize(AppManagers.AdPlacements.GetAdPlacementData(AdPlacementOptionsId.DailyVideoID));
    }

    protected override void OnEnabled()
    {
        _coinDoublerButton.OnClick += Buy;
        _gotoShopButton.OnClick += GoToShop;
        _dailyVideoControl.OnAdWatchedSuccess += OnDailyVideoWatched;
        _dailyVideoControl.OnAdWatchedFailed += Refresh;
        _dailyVideoControl.OnAdRequestFailed += Refresh;
    }

    protected override void OnDisabled()
    {
        _coinDoublerButton.OnClick -= Buy;
        _gotoShopButton.OnClick -= GoToShop;
        _dailyVideoControl.OnAdWatchedSuccess -= OnDailyVideoWatched;
        _dailyVideoControl.OnAdWatchedFailed -= Refresh;
        _dailyVideoControl.OnAdRequestFailed -= Refresh;
    }

    private static void GoToShop() => UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiStoreView, null);

    private void OnDailyVideoWatched(RewardItemData gift)
    {
        AppManagers.AdPlacements.AddSessionVisualization(EndRunAdPlacementID);
        Refresh();
    }

    private void Buy() => _purchases.DoPurchase(_doubleCoinsProduct, Refresh);
}
