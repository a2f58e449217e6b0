using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Content;
using MAVRO.Content.Localization;
using MAVRO.Economy.Purchases;
using MAVRO.Economy.Shop;
using MAVRO.Engine.Text;
using MAVRO.Foundation.Systems;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Run.Results;

/// <summary>One offer after a run: coins that count twice from now on. Who has that is shown the way to the shop.</summary>
public sealed class EndRunBanner : Component
{
    private const string CoinDoublerId = "coin_doubler";

    [Authored] private SceneObject _coinDoublerBanner, _gotoShopBanner;
    [Authored] private MAVROButton _coinDoublerButton, _gotoShopButton;
    [Authored] private Label _priceText;
    private ProductData? _doubleCoinsProduct;
    private bool _isBuying;

    private static bool OwnsCoinDoubler => AppManagers.Profiles.Current.Upgrades.HasModifierFor(EndRunCoinWidget.DoubleCoins);

    /// <summary>Prices and what the player has may change while the screen is open.</summary>
    public void Refresh()
    {
        _doubleCoinsProduct = GameDataManager.Instance.Products?.Products.GetValueOrDefault(CoinDoublerId);
        _coinDoublerBanner.Active = !OwnsCoinDoubler && _doubleCoinsProduct != null;
        _gotoShopBanner.Active = OwnsCoinDoubler && GameContent.Library.Has("views/" + ViewConfigIds.UiStoreView);
        if (_doubleCoinsProduct?.Cost is { } price) _priceText.Text = price.Value.ToFormattedNumber();
    }

    protected override void OnEnabled()
    {
        _coinDoublerButton.OnClick += Buy;
        _gotoShopButton.OnClick += GoToShop;
    }

    protected override void OnDisabled()
    {
        _coinDoublerButton.OnClick -= Buy;
        _gotoShopButton.OnClick -= GoToShop;
    }

    private static void GoToShop() => UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiStoreView, null);

    private void Buy()
    {
        if (_isBuying) return;
        _isBuying = true;
        ThinkingOverlay.Show();
        AppManagers.Shop.TryPurchaseProduct(_doubleCoinsProduct, OnBought);
    }

    private void OnBought(PurchaseEventData result)
    {
        _isBuying = false;
        ThinkingOverlay.Hide();
        if (result.MissingCurrency is { } missing && SystemProvider.Instance.GetSystem<NotEnoughCurrencySystem>() is { } more)
            more.Show(missing.CurrencyType, missing.Value, _ => more.Dismiss(unpause: false), showRewardScreen: true);
        if (this.IsAlive()) Refresh();
    }
}
