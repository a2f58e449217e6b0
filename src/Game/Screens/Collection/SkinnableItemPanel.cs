using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Content;
using MAVRO.Content.Localization;
using MAVRO.Economy.Items;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Sources;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Drawing;
using MAVRO.Run.Results;
using MAVRO.Screens.Purchase;
using MAVRO.UI.Slices;
using MAVRO.UI.Tabs;

namespace MAVRO.Screens.Collection;

/// <summary>A page of the collection: all of a kind as stamps, one of them large, with its skins and what can be done about it.</summary>
public abstract class SkinnableItemPanel : TabbedPanel
{
    [Authored] private SkinnableItemGridCell _cellTemplate;
    [Authored] private SceneObject _cellsRoot;
    [Authored] private NonConsumableItemSkinButton _skinButtonTemplate;

    // All pages of a screen share these.
    [Authored] private SceneObject _skinButtonsRoot;
    [Authored] private RichTextLocalized _itemNameText, _skinNameText;
    [Authored] private SkinnableItemActionButton _actionButton;
    [Authored] private RunnerPicture _picture;

    private readonly List<SkinnableItemGridCell> _cells = [];
    private readonly List<NonConsumableItemSkinButton> _skinButtons = [];
    private readonly PurchaseFlowController _purchases;

    protected SkinnableItemPanel() => _purchases = new(this);

    protected SkinnableItem? Item { get; private set; }
    protected string SelectedSkin { get; private set; } = "";
    protected RunnerPicture Picture => _picture;
    protected bool IsDefaultSkin => SelectedSkin == Item?.GetSkinId(0);

    /// <summary>What the player runs with.</summary>
    protected abstract IItemSkinIdentifier Selected { get; }

    protected abstract IEnumerable<SkinnableItem> GetItems();
    protected abstract IItemSkinIdentifier? Accept(IItemSkinIdentifier identifier);
    protected abstract string GetItemName(SkinnableItem item);
    protected abstract string GetSkinName(SkinnableItem item, string skinId);

    /// <summary>The skin that a stamp shows.</summary>
    protected abstract string GetShownSkin(SkinnableItem item);

    /// <summary>The name of the picture, without its folder.</summary>
    protected abstract string GetPictureName(SkinnableItem item, string skinId);
    protected abstract ActionButtonType GetButtonType(SkinnableItem item, out Func<string> lockedText);
    protected abstract void ShowModel(SkinnableItem item);
    protected abstract void Select();
    protected virtual bool IsSwitchedOn => false;
    protected virtual void Switch(bool isOn) { }

    /// <summary>Hears of what changes while the page is open. Switched on and off with it.</summary>
    protected abstract void Listen(bool isOn);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _actionButton.OnSelectButtonPressed += Select;
        _actionButton.OnPurchaseButtonPressed += Buy;
        _actionButton.OnUpgradeButtonToggled += Switch;
        AppManagers.Profiles.Current.Wallet.OnCurrencyUpdated += OnCurrencyUpdated;
        Listen(true);
        BuildGrid();
        var first = SceneObject.GetAbove<Slice>()?.NavigationContext?.TryGet<ItemPanelStateInfo>(out var info) == true ? Accept(info.AutoSelectItem) : null;
        DisplayItem((first ?? Selected).ItemId, (first ?? Selected).SkinId);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        _actionButton.OnSelectButtonPressed -= Select;
        _actionButton.OnPurchaseButtonPressed -= Buy;
        _actionButton.OnUpgradeButtonToggled -= Switch;
        AppManagers.Profiles.Current.Wallet.OnCurrencyUpdated -= OnCurrencyUpdated;
        Listen(false);
    }

    /// <summary>Something of it was bought, chosen or switched.</summary>
    protected void Refresh()
    {
        if (Item is not { } item) return;
        foreach (var cell in _cells)
            cell.Refresh(PictureOf(cell.Item, GetShownSkin(cell.Item)), cell.Item == item, cell.Item.ID.Equals(Selected.ItemId, StringComparison.OrdinalIgnoreCase));
        foreach (var button in _skinButtons)
        {
            button.SetSelectionState(button.SkinId == SelectedSkin);
            button.SetLocked(!item.IsSkinOwned(button.SkinId));
        }
        var skin = SelectedSkin;
        _itemNameText.SetText(() => GetItemName(item));
        _skinNameText.SetText(() => GetSkinName(item, skin));
        var type = GetButtonType(item, out var lockedText);
        _actionButton.Show(type, type == ActionButtonType.Selected ? static () => AppManagers.Localization.GetString("ui.collection.selected") : lockedText, item.GetProduct(skin)?.Cost, IsSwitchedOn);
    }

    /// <summary>How a skin that the player hasn't got can be had.</summary>
    protected ActionButtonType GetPurchaseType(SkinnableItem item) =>
        item.GetProduct(SelectedSkin)?.Cost is not { } cost || !CanBePaid(cost) ? ActionButtonType.Hidden : cost.IsToken ? ActionButtonType.Tokens : ActionButtonType.Purchase;

    private void BuildGrid()
    {
        _cellsRoot.Clear();
        _cells.Clear();
        foreach (var item in GetItems().Where(item => item.IsOwned || IsOnOffer(item, item.GetSkinId(0)!)))
        {
            var cell = _cellTemplate.Copy(_cellsRoot);
            cell.SetData(item, OnCellTapped);
            _cells.Add(cell);
        }
    }

    private void OnCellTapped(SkinnableItem item)
    {
        if (item != Item) DisplayItem(item.ID, GetShownSkin(item));
        else if (item.IsSkinOwned(SelectedSkin)) Select();
    }

    private void DisplayItem(string? itemId, string? skinId)
    {
        if (_cells.Find(cell => cell.Item.ID.Equals(itemId, StringComparison.OrdinalIgnoreCase))?.Item is not { } item)
        {
            AppLegacyLoggers.Instance.UI.Warning("Attempting to navigate to non-availabe item " + itemId);
            return;
        }
        (Item, SelectedSkin) = (item, string.IsNullOrEmpty(skinId) || !item.IsOwned ? item.GetSkinId(0)! : skinId);
        _skinButtonsRoot.Clear();
        _skinButtons.Clear();
        for (var i = 0; i < item.SkinCount; i++)
        {
            var skin = item.GetSkinId(i)!;
            if (!item.IsSkinOwned(skin) && !IsOnOffer(item, skin)) continue;
            var button = _skinButtonTemplate.Copy(_skinButtonsRoot);
            button.SetData(skin, PictureOf(item, skin), OnSkinTapped);
            _skinButtons.Add(button);
        }
        _skinButtonsRoot.Active = _skinButtons.Count > 1;
        ShowModel(item);
        Refresh();
    }

    private void OnSkinTapped(string skin)
    {
        if (skin == SelectedSkin) return;
        SelectedSkin = skin;
        ShowModel(Item!);
        Refresh();
    }

    private void Buy()
    {
        if (Item?.GetProduct(SelectedSkin) is { } product) _purchases.DoPurchase(product, OnBought);
    }

    private void OnBought()
    {
        if (!this.IsAlive()) return;
        Picture.Celebrate();
        Refresh();
    }

    private void OnCurrencyUpdated(Currency balance, int change, RewardOrigin origin) => Refresh();

    /// <summary>Things for a season or for real money come with these.</summary>
    private static bool CanBePaid(Currency cost) => cost.CurrencyType is CurrencyType.Coins or CurrencyType.Keys || cost.IsToken || cost.Value == 0 && !cost.IsIAP && !cost.IsAdCost;

    private static bool IsOnOffer(SkinnableItem item, string skin) => item.GetProduct(skin)?.Cost is { } cost && CanBePaid(cost);

    private Sprite? PictureOf(SkinnableItem item, string skin)
    {
        var id = $"pictures/icons/{GetPictureName(item, skin)}.png";
        return GameContent.Library.Has(id) ? GameContent.Library.Get<Sprite>(id) : null;
    }
}
