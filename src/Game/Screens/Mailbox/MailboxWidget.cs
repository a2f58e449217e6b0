/*
 * Opens the mailbox on a click and shows how many letters are unread. UpdateState runs once at
 * creation and again on each mail update; it sets the visibility of the whole object, the count
 * and the icon from the mailbox's present state.
 */
using MAVRO.App;
using MAVRO.Content.Assets;
using MAVRO.Notices.Badges;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Mailbox;

/// <summary>The way to the mailbox, and how many letters nobody has read yet. It hangs there as soon as there is one.</summary>
public sealed class MailboxWidget : Component
{
    private const string DefaultIcon = "default_inbox_icon";

    [Authored] private NotificationIndicatorWidget _notificationIndicator;
    [Authored] private ImageLoader _iconLoader;
    [Authored] private MAVROButton _button;

    protected override void OnCreated()
    {
        Listen(AppManagers.MailBox.OnMailUpdated, UpdateState);
        _button.OnClick.Add(static () => UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiMailboxView, null));
        UpdateState();
    }

    private void UpdateState()
    {
        var (mails, unread) = (AppManagers.MailBox, AppManagers.MailBox.GetUnreadCount());
        SceneObject.Active = mails.Mailbox.Count > 0;
        if (unread < 1) _notificationIndicator.HideNotification();
        else _notificationIndicator.ShowNotification(UINotificationType.Generic, unread);
        // The first unread letter with an icon of its own lends it to the button; without one the
        // default returns.
        _iconLoader.Request(mails.GetFirstUnreadWithIcon()?.InboxIcon ?? DefaultIcon);
    }
}
