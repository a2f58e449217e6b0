/*
 * Adds an info button and a notification mark to a product widget. Each refresh ends in
 * RefreshNotification, which asks for the path of the notification and switches the mark and the
 * effects by it. A subclass supplies its own path by an override and calls ClearNotification when
 * the player takes the parcel.
 */
using MAVRO.App;
using MAVRO.Engine.Animation;
using MAVRO.Notices.Badges;
using MAVRO.Screens.Rewards;

namespace MAVRO.Screens.Shop.Parcels;

/// <summary>Sells a parcel, and shows what may be in it. It glows while it is new.</summary>
public class LootBoxProductShopWidget : ProductShopWidget
{
    [Authored] private BreadcrumbNotificationNode? _notificationNode;
    [Authored] private SceneObject[] _fxs = [];

    private bool _isNotification;

    public override void RefreshWidget()
    {
        base.RefreshWidget();
        RefreshNotification();
    }

    /// <summary>Shows what may be in it.</summary>
    [Authored] public void HandleOnClickInfoButton() => LootTableContentPopupStateInfo.Open(ProductData?.GetAssociatedLootBox());

    /// <summary>It is new no more.</summary>
    protected void ClearNotification() => _notificationNode.OrNull()?.ClearNotification();

    protected void RefreshNotification()
    {
        var path = ShopWidgetData == null ? "" : GetBreadcrumbNotificationPath(ShopWidgetData);
        // Notifications already seen don't count, so the glow ends with them. An empty path means
        // there is none.
        _isNotification = path.Length > 0 && AppManagers.InGameNotifications.IsNotificationActive(path, includeSeen: false);
        if (_notificationNode.IsAlive())
        {
            _notificationNode.SceneObject.Active = _isNotification;
            // Set even when empty, so that a widget used again doesn't keep the path of its last
            // data.
            _notificationNode.SetPath(path);
            _notificationNode.CheckForNotifications();
        }
        foreach (var effect in _fxs) Play(effect, _isNotification);
    }

    protected static void Play(SceneObject? effect, bool isOn)
    {
        if (!effect.IsAlive()) return;
        // Comes before both searches below: once switched off, the object needs inactive: true for
        // its clip to be found and stopped.
        effect.Active = isOn;
        if (isOn) effect.GetBelow<ClipPlayer>()?.Play();
        else effect.GetBelow<ClipPlayer>(inactive: true)?.Stop();
    }
}
