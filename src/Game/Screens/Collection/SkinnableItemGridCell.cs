using MAVRO.App;
using MAVRO.Economy.Items;
using MAVRO.Economy.Sources;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
using MAVRO.Notices.Badges;
using MAVRO.Run.Scoring;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Common;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Collection;

/// <summary>A stamp with a courier or a board on it. What one doesn't have yet is locked; who runs is ticked; what is looked at is framed.</summary>
public abstract class SkinnableItemGridCell : UIRecycleScrollingElement
{
    [Authored] private SceneObject? _selectedCellFrame;

    /// <summary>Shown for what the player has, or for what is missing.</summary>
    [Authored] private SceneObject? _ownedIndicator, _lockedIndicator;
    [Authored] private SceneObject? _selectedItemIndicator;
    [Authored] private MAVROButton _cellButton;
    [Authored] private AddedMultiplierWidget? _multiplierWidget;
    [Authored] private Image _picture;
    [Authored] private Image? _paper;

    /// <summary>The stamps come on papers of several colours. None: all on the same.</summary>
    [Authored] private Sprite[] _papers = [];

    /// <summary>Something about it is new.</summary>
    [Authored] private BreadcrumbNotificationNode? _notificationNode;
    private ISkinnableItemGrid? _itemGrid;

    public SkinnableItem? Item { get; private set; }

    /// <summary>What a touch on it shows.</summary>
    public string DisplayedSkinId { get; protected set; } = "";
    public abstract IItemSkinIdentifier DisplayedItemIdentifier { get; }
    protected abstract TemporaryMultiplierType MultiplierType { get; }

    /// <summary>As the player has it now.</summary>
    protected abstract Sprite? FindPicture();

    /// <summary>Where its badge leads.</summary>
    protected abstract string GetNotificationPath(string id);

    public virtual void SetData(SkinnableItem item, ISkinnableItemGrid grid, bool isSelected)
    {
        (Item, SceneObject.Name) = (item, item.ID);
        SetSelectedState(isSelected);
        ShowOwned();
        SetHighlightState(false);
        _notificationNode.OrNull()?.SetPath(GetNotificationPath(item.ID));
        _multiplierWidget.OrNull()?.SetItemMultipliers(item.ID, MultiplierType);
        _itemGrid?.OnHighlightedItemChanged.Remove(HandleHighlightedItemChanged);
        _itemGrid = grid;
        _itemGrid.OnHighlightedItemChanged.Add(HandleHighlightedItemChanged);
        UpdateVisuals();
    }

    /// <summary>Each row of the album begins two colours further on, so that no column has one of its own.</summary>
    public void ChoosePaper(int place)
    {
        if (_papers.Length > 0) _paper.OrNull()?.Sprite = _papers[(place + place / _papers.Length * 2) % _papers.Length];
    }

    /// <summary>It is being looked at. Its skins keep their badges.</summary>
    public void ClearNotification()
    {
        if (Item != null) AppManagers.InGameNotifications.SeeFrom(GetNotificationPath(Item.ID));
    }

    public virtual void UpdateVisuals()
    {
        _notificationNode.OrNull()?.CheckForNotifications();
        if (Item != null) _picture.Sprite = FindPicture() ?? _picture.Sprite;
    }

    public void SetHighlightState(bool isHighlighted) => _selectedCellFrame.OrNull()?.Active = isHighlighted;
    public void SetSelectedState(bool isSelected) => _selectedItemIndicator.OrNull()?.Active = isSelected;

    public virtual void RefreshSelected(string? skinId)
    {
        ShowOwned();
        DisplayedSkinId = skinId ?? "";
    }

    public void HandleHighlightedItemChanged(IItemSkinIdentifier? item)
    {
        if (Item != null) SetHighlightState(Item.ID.Equals(item?.ItemId, StringComparison.OrdinalIgnoreCase));
    }

    public void HandleSelectedItemChanged(IItemSkinIdentifier item)
    {
        if (Item == null) return;
        var isSame = Item.ID.Equals(item.ItemId, StringComparison.OrdinalIgnoreCase);
        SetSelectedState(isSame);
        if (isSame) RefreshSelected(item.SkinId);
    }

    public override void CleanupElement()
    {
        base.CleanupElement();
        _itemGrid?.HandleCellCleanedUp(this);
        _itemGrid?.OnHighlightedItemChanged.Remove(HandleHighlightedItemChanged);
        (_itemGrid, Item) = (null, null);
    }

    protected override void OnCreated() => _cellButton.OnClick.Add(() => _itemGrid?.HandleCellSelected(this));

    protected override void OnDestroyed() => _itemGrid?.OnHighlightedItemChanged.Remove(HandleHighlightedItemChanged);

    /// <summary>It was bought meanwhile.</summary>
    protected void ShowOwned()
    {
        _ownedIndicator.OrNull()?.Active = Item is { IsOwned: true };
        _lockedIndicator.OrNull()?.Active = Item is { IsOwned: false };
    }
}
