using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Base.Work;
using MAVRO.Economy.Rewards;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.Purchase;

/// <summary>Payments that took their time have arrived, and with them what was bought.</summary>
public sealed class DeferredIAPSlice : Slice
{
    /// <summary>As much of it as there is room for.</summary>
    [Authored] private BaseRewardWidget[] _rewards = [];

    public override void PrepareShow()
    {
        var items = AppManagers.IAP.GetDeferredProducts().SelectMany(product => product.Items).ToList();
        for (var i = 0; i < _rewards.Length; i++)
        {
            _rewards[i].SceneObject.Active = i < items.Count;
            if (i < items.Count) _rewards[i].SetData(items[i]);
        }
        base.PrepareShow();
    }

    /// <summary>Hands over what has been paid for meanwhile.</summary>
    [Authored]
    public void HandleDeferred() => Claim().LetGo();

    private async Task Claim()
    {
        ThinkingOverlay.Show();
        List<Economy.Shop.ProductData> claimed;
        try { claimed = await AppManagers.Shop.ClaimDeferredPurchases(); }
        finally { ThinkingOverlay.Hide(); }
        UIManager.Instance?.NavigationManager.QueueGoBackNavigation();
        var views = SystemProvider.Instance.GetSystem<RewardViewSystem>();
        foreach (var product in claimed)
            views?.ShowRewardViewForProduct(product, RewardPlacement.Default, default, RewardOrigin.RealCurrencyPurchase);
    }
}
