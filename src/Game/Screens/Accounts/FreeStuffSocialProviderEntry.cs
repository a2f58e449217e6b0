/*
 * Offers the weekly Facebook gift in the shop, or a prompt to connect. BuildElement hooks up the
 * button and the connection signal, RefreshWidget takes the product from the shop data and shows
 * one of the two widget groups, and a click starts a purchase of that product. The gift is
 * reported as collected in HandlePurchaseCompleted, not at the click.
 */
using MAVRO.Accounts.Auth;
using MAVRO.App;
using MAVRO.Content.Assets;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Notices.Badges;
using MAVRO.Screens.Shop;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Accounts;

/// <summary>The gift of the week for players who are connected. The others see how to get it.</summary>
public sealed class FreeStuffSocialProviderEntry : ShopWidget
{
    [Authored] private MAVROButton _rewardButton;
    [Authored] private SceneObject _getRewardWidgets, _connectWidgets;
    [Authored] private ImageLoader _imageLoader;

    private bool _isListening;

    private static bool IsConnected => AppManagers.Auth.IsConnectedToProvider(AuthProvider.Facebook);

    /// <summary>
    /// Connected players see the entry only while a gift is available. The others also see it
    /// without one, if their profile allows social rewards. Where social providers aren't allowed,
    /// it stays hidden in either case.
    /// </summary>
    public override bool ShouldShowWidget(ShopWidgetData? data) =>
        AppManagers.DataProtection.AreSocialProvidersAllowed &&
        (AppManagers.Shop.IsFacebookWeeklyGiftAvailable || (!IsConnected && AppManagers.Profiles.Current.AllowsSocialRewards));

    public override string GetBreadcrumbNotificationPath(ShopWidgetData data) => InGameNotificationsHelper.WeeklyFacebookGift;

    /// <summary>Packs may hold a ticket, too: they aren't this gift.</summary>
    public override bool InterestedInProduct(ProductData product) => product.Id == ShopWidgetData?.Product?.Id;

    public override void BuildElement(ShopWidgetData data, int index, Action<ShopWidget>? onUpdateLayout)
    {
        base.BuildElement(data, index, onUpdateLayout);
        // The element may be built again with new data. Without this flag each build would add
        // another handler, and one click would start several purchases.
        if (_isListening) return;
        _isListening = true;
        _rewardButton.OnClick.Add(CollectWeeklyReward);
        Listen(AppManagers.Auth.OnProviderConnected, OnConnected);
    }

    public override void RefreshWidget()
    {
        ProductData = ShopWidgetData?.Product;
        if (ProductData?.Icon is { Length: > 0 } icon) _imageLoader.Request(icon, null);
        (_getRewardWidgets.Active, _connectWidgets.Active) = (IsConnected, !IsConnected);
    }

    protected override void HandlePurchaseCompleted(ProductData product)
    {
        if (InterestedInProduct(product)) AppManagers.Shop.CollectWeeklyFacebookGift();
        base.HandlePurchaseCompleted(product);
    }

    private void CollectWeeklyReward()
    {
        AppManagers.InGameNotifications.RemoveNotification(InGameNotificationsHelper.WeeklyFacebookGift, UINotificationType.Generic);
        // The badge goes with any click, but availability is asked again here, because it may have
        // changed since the entry was drawn.
        if (AppManagers.Shop.IsFacebookWeeklyGiftAvailable) TryToPurchase(ProductData, RewardOrigin.FacebookConnect, showRewardView: true);
    }

    private void OnConnected(AuthProvider provider) => RefreshWidget();
}
