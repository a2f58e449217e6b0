/*
 * Fills a shop page with single-use boosts and permanent upgrades each time it is enabled.
 * Headers, boosts and upgrades are bound by index to authored widgets, and each product widget
 * gets HandleTryPurchaseProduct as its callback. The purchase flow in turn gets ShowUpgrades,
 * which reads the levels from the profile again.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Upgrades;
using MAVRO.Screens.Purchase;

namespace MAVRO.Screens.Shop.Boosts;

/// <summary>Sells what helps in a run: by the piece, and for good.</summary>
public sealed class BoostsPanel : StorePanel
{
    private static readonly ShopWidgetData[] _headers =
    [
        new() { Text = "ui.store.singleUse", Tooltip = "ui.store.singleUseBoostTooltip" },
        new() { Text = "ui.store.upgrades", Tooltip = "ui.store.upgradeBoostTooltip" },
    ];

    [Authored] private ProductWidget[] _boostWidgets = [];
    [Authored] private PowerupUpgradeProductWidget[] _upgradeWidgets = [];
    [Authored] private SectionHeaderWidget[] _sectionHeaders = [];

    private readonly PurchaseFlowController _purchaseFlowController;

    public BoostsPanel() => _purchaseFlowController = new(this);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        for (var i = 0; i < Math.Min(_sectionHeaders.Length, _headers.Length); i++) _sectionHeaders[i].BuildElement(_headers[i], -1, null);
        var boosts = GameDataManager.Instance.Shop?.Boosts.SingleUseGroup?.Products ?? [];
        // The shorter side sets the count: of 5 products and 3 widgets the last two products
        // aren't shown, and of 3 products and 5 widgets the last two widgets are left as they
        // were.
        for (var i = 0; i < Math.Min(_boostWidgets.Length, boosts.Count); i++) _boostWidgets[i].SetData(boosts[i], HandleTryPurchaseProduct);
        ShowUpgrades();
    }

    private void ShowUpgrades()
    {
        var upgrades = AppManagers.Rewards.GetPurchasablePowerupUpgrades();
        for (var i = 0; i < Math.Min(_upgradeWidgets.Length, upgrades.Count); i++)
        {
            // The product has to be set before the level, because SetUpgradeData finds its
            // durations by the id that SetProductItemVisuals stores.
            _upgradeWidgets[i].SetData(upgrades[i], HandleTryPurchaseProduct);
            var level = AppManagers.Profiles.Current.Upgrades.GetPowerupLevel(upgrades[i].GetMainItem()?.ID ?? "");
            _upgradeWidgets[i].SetUpgradeData(level, UpgradesModel.MaxPowerupUpgradeLevel);
        }
    }

    private void HandleTryPurchaseProduct(ProductData product) =>
        _purchaseFlowController.DoPurchase(product, ShowUpgrades, null, RewardOrigin.Shop, RewardPlacement.Store, showRewardViewAfterPurchase: false);
}
