/*
 * Offers a free box once and a paid one after that, until all required tokens are owned.
 * RefreshWidget picks the free button, the purchase button or the owned mark. A click on the free
 * button buys a separate product with a fixed id, and its completion sets the claimed flag and
 * refreshes, which brings up the paid button.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Notices.Badges;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Shop.Parcels;

/// <summary>The tin with what couriers lost: free once, then for sale until nothing is missing.</summary>
public sealed class TokenBoxShopWidget : LootBoxProductShopWidget
{
    private const string FreeProductId = "free_token_box";

    [Authored] private MAVROButton _freePurchaseButton;

    public override string GetBreadcrumbNotificationPath(ShopWidgetData data) => InGameNotificationsHelper.FreeTokenBoxGift;

    /// <summary>
    /// The free box is another product than the one in the widget data. Without its id here, its
    /// completion would be ignored and the free button would stay.
    /// </summary>
    public override bool InterestedInProduct(ProductData product) => product.Id == FreeProductId || product.Id == ShopWidgetData?.Product?.Id;

    public override void RefreshWidget()
    {
        // Goes first, because it sets the same purchase button and owned mark by its own rule, and
        // the lines below must have the last word.
        base.RefreshWidget();
        var (hasAll, wasTaken) = (CharactersManager.AreAllRequiredTokensOwned(), AppManagers.Shop.HasCollectedFreeTokenBox);
        if (_alreadyOwned.IsAlive()) _alreadyOwned.Active = hasAll;
        Show(_freePurchaseButton, !hasAll && !wasTaken);
        Show(_purchaseButton, !hasAll && wasTaken);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _freePurchaseButton.OnClick.Add(GiveFreeTokenBox);
    }

    protected override void HandlePurchaseCompleted(ProductData product)
    {
        if (!InterestedInProduct(product)) return;
        // A paid box sets this too, which changes nothing, as its button appears after the free
        // one was taken. Has to precede the refresh, which reads it.
        AppManagers.Shop.SetFreeTokenBoxClaimed(true);
        RefreshWidget();
    }

    private void GiveFreeTokenBox()
    {
        ClearNotification();
        AppManagers.InGameNotifications.ClearNotifications(InGameNotificationsHelper.FreeTokenBoxMain);
        TryToPurchase(GameDataManager.Instance.Products?.GetProduct(FreeProductId), RewardOrigin.Shop, showRewardView: true);
    }
}
