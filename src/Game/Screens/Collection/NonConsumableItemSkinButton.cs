/*
 * A button for one skin in the details view, with a base class for the common look and a variant
 * each for outfits and board extras. SetData gives it a skin and a callback, after which the owner
 * sets icon, lock and selection. A click passes the button itself to the callback, so the receiver
 * can read SkinId from it. The variants differ in their notification path and in the marks they
 * add.
 */
using MAVRO.Base.Geometry;
using MAVRO.Economy.Characters;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
using MAVRO.Notices.Badges;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Collection;

/// <summary>An outfit or an upgrade of what is looked at.</summary>
public abstract class NonConsumableItemSkinButton : Component
{
    [Authored] private Image _iconBackground, _iconForeground;
    [Authored] private Color _defaultIconColor = Color.White;
    [Authored] private SceneObject _selectedOutfitFrame, _lockedOutfitIndicator;
    [Authored] private MAVROButton _button;

    /// <summary>There is a way to it now that there isn't always.</summary>
    [Authored] private BreadcrumbNotificationNode? _notificationNode;
    /// <summary>
    /// Replaced by each SetData; a click before the first one does nothing.
    /// </summary>
    private Action<NonConsumableItemSkinButton>? _selectedCallback;

    public string SkinId { get; private set; } = "";
    public BreadcrumbNotificationNode? NotificationNode => _notificationNode.OrNull();

    protected abstract string GetNotificationPath(string itemId, string skinId);

    public void SetData(string skinId, Action<NonConsumableItemSkinButton> onSelected)
    {
        (SkinId, SceneObject.Name, _selectedCallback) = (skinId, skinId, onSelected);
        // A button that is given new data starts unselected, so a selection has to be set after
        // this call.
        SetSelectionState(false);
    }

    public void SetSelectionState(bool isSelected) => _selectedOutfitFrame.Active = isSelected;
    public void SetLocked(bool isLocked) => _lockedOutfitIndicator.Active = isLocked;

    /// <summary>What the player has is no news.</summary>
    public void UpdateButtonNotifications(string itemId, bool isOwned)
    {
        if (NotificationNode is not { } node) return;
        // An owned skin has its node switched off and the rest is skipped. Otherwise the path is
        // set before the check, as the check needs to know where to look.
        node.SceneObject.Active = !isOwned;
        if (isOwned) return;
        node.SetPath(GetNotificationPath(itemId, SkinId));
        node.CheckForNotifications();
    }

    /// <param name="picture">None: it keeps its own.</param>
    public void SetIcon(string? background, string? foreground, Sprite? picture)
    {
        (_iconBackground.Color, _iconForeground.Color) = (ParseIconColor(background), ParseIconColor(foreground));
        // The colours are set in either case, but without a picture the sprite stays, even when
        // the button now stands for another skin.
        if (picture != null) _iconForeground.Sprite = picture;
    }

    /// <summary>
    /// A missing colour is parsed as an empty string, with the default icon colour given as the
    /// fallback.
    /// </summary>
    public Color ParseIconColor(string? html) => ColorHelper.ParseHTMLColor(html ?? "", _defaultIconColor);

    public void OnButtonSelected() => _selectedCallback?.Invoke(this);

    /// <summary>
    /// The click is hooked once, at creation, and reaches the current callback through the field.
    /// Calling SetData again therefore doesn't make one click report twice.
    /// </summary>
    protected override void OnCreated() => _button.OnClick.Add(OnButtonSelected);
}

public sealed class OutfitButtonWidget : NonConsumableItemSkinButton
{
    protected override string GetNotificationPath(string itemId, string skinId) => InGameNotificationsHelper.OutfitNotification(itemId, skinId);

    public void SetData(OutfitData outfit, Sprite? picture, Action<NonConsumableItemSkinButton> onSelected)
    {
        // The shared SetData runs first and clears the selection; no colours are given, so the
        // icon is set from the picture alone.
        SetData(outfit.ID, onSelected);
        SetIcon(null, null, picture);
    }
}

/// <summary>Tells also whether it is on the board, or was taken off.</summary>
public sealed class BoardUpgradeButtonWidget : NonConsumableItemSkinButton
{
    [Authored] private SceneObject? _upgradeOwnedIndicator, _upgradeOnIndicator;

    protected override string GetNotificationPath(string itemId, string skinId) => InGameNotificationsHelper.BoardUpgradeNotification(itemId, skinId);

    /// <summary>
    /// Owned and on are separate marks: an extra that was taken off keeps the first and loses the
    /// second. Either indicator may be absent.
    /// </summary>
    public void SetUpgradePurchaseState(bool isOwned) => _upgradeOwnedIndicator.OrNull()?.Active = isOwned;
    public void SetUpgradeOn(bool isOn) => _upgradeOnIndicator.OrNull()?.Active = isOn;
}
