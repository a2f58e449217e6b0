using MAVRO.Ads.Buttons;
using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Content;
using MAVRO.Content.Localization;
using MAVRO.Content.Visuals;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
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
    [Authored] private AdsButtonWidget _dailyVideoButton;
    [Authored] private Image _giftIcon;
    [Authored] private Label _giftAmount;
    [Authored] private IconCollection _giftIcons;
    [Authored] private MAVROButton _coinDoublerButton, _gotoShopButton;
    [Authored] private PriceDisplay _price;
    private ProductData? _doubleCoinsProduct;
    private RewardItemData? _gift;
    private readonly PurchaseFlowController _purchases;

    public EndRunBanner() => _purchases = new(this);

    private static bool OwnsCoinDoubler => AppManagers.Profiles.Current.Upgrades.HasModifierFor(EndRunCoinWidget.DoubleCoins);

    private static bool ShouldShowAds
    {
        get
        {
            var (adverts, cap) = (AppManagers.AdPlacements, AppManagers.AdPlacements.GetDailyVideoEndRunCap());
            return EndRunCoinWidget.OffersGift && !adverts.IsAdPlacementCapped(AdPlacementOptionsId.DailyVideoID) && (cap < 1 || adverts.GetSessionViews(EndRunAdPlacementID) < cap);
        }
    }

    /// <summary>Prices and what the player has may change while the screen is open.</summary>
    public void Refresh()
    {
        _doubleCoinsProduct = GameDataManager.Instance.Products?.Products.GetValueOrDefault(CoinDoublerId);
        _gift = ShouldShowAds ? AppManagers.AdPlacements.GetNextDailyVideoReward() : null;
        _coinDoublerBanner.Active = _gift == null && !OwnsCoinDoubler && _doubleCoinsProduct != null;
        _gotoShopBanner.Active = _gift == null && OwnsCoinDoubler && GameContent.Library.Has("views/" + ViewConfigIds.UiStoreView);
        if (_doubleCoinsProduct?.Cost is { } price) _price.SetPrice(price);
        ShowGift();
    }

    protected override void OnEnabled()
    {
        _coinDoublerButton.OnClick += Buy;
        _gotoShopButton.OnClick += GoToShop;
        _dailyVideoButton.OnWatchedAdSuccess += OnDailyVideoWatched;
        _dailyVideoButton.OnWatchedAdFailure += Refresh;
        _dailyVideoButton.OnAdRequestFailure += Refresh;
    }

    protected override void OnDisabled()
    {
        _coinDoublerButton.OnClick -= Buy;
        _gotoShopButton.OnClick -= GoToShop;
        _dailyVideoButton.OnWatchedAdSuccess -= OnDailyVideoWatched;
        _dailyVideoButton.OnWatchedAdFailure -= Refresh;
        _dailyVideoButton.OnAdRequestFailure -= Refresh;
    }

    private static void GoToShop() => UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiStoreView, null);

    private void ShowGift()
    {
        if (_adsBanner.Active == (_gift != null)) return;
        _adsBanner.Active = _gift != null;
        if (_gift == null) return;
        _dailyVideoButton.Initialize(AdPlacementOptionsId.DailyVideoID);
        if (_giftIcons.GetIcon(_gift.ID ?? "") is { } icon) _giftIcon.Sprite = icon;
        _giftAmount.Text = _gift.IsCurrency ? _gift.Value.ToFormattedNumber() : "";
    }

    private void OnDailyVideoWatched()
    {
        if (_gift == null) return;
        AppManagers.AdPlacements.AddSessionVisualization(EndRunAdPlacementID);
        AppManagers.AdPlacements.HandleDailyVideoWatchedSuccessfully(_gift);
        Refresh();
    }

    private void Buy() => _purchases.DoPurchase(_doubleCoinsProduct, Refresh);
}
