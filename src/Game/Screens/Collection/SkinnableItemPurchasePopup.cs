/*
 * Shows one board or courier taken from the navigation context, and goes back by itself once the
 * skin it was opened with has been bought. PrepareShow picks the item, the skin and the details
 * widget that fits, then subscribes for as long as the popup is shown. The managers' added events
 * end in OnItemAdded, which sets IsDone on the state info. Nothing closes at that moment:
 * ViewFullyShown reads the mark the next time the popup is in full view.
 */
using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Sources;
using MAVRO.Economy.Wallet;
using MAVRO.Screens.Offers;
using MAVRO.Screens.TopBar;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.Collection;

/// <summary>One outfit or extra in a popup, and what can be done about it. It closes once that has been bought and seen.</summary>
public sealed class SkinnableItemPurchasePopup : Slice
{
    [Authored] private CharacterDetailsWidget _characterWidget;
    [Authored] private BoardDetailsWidget _boardWidget;
    [Authored] private bool _autoCloseOnPurchase = true;
    private SkinnableItemPurchasePopupStateInfo? _info;
    private SkinnableItem? _currentItem;
    /// <summary>
    /// Set in PrepareShow alone. Looking at other skins in the widget leaves it as it is, so
    /// OnItemAdded compares with the skin asked for at opening.
    /// </summary>
    private string _selectedSkin = "";

    private static TopMenuBar? TopBar => UIManager.Instance?.TopBar as TopMenuBar;

    public override void PrepareShow()
    {
        base.PrepareShow();
        HideAll();
        if (NavigationContext?.TryGet<SkinnableItemPurchasePopupStateInfo>(out var info) != true) return;
        (_info, _currentItem) = (info, info!.Item);
        // Without a requested skin the item's first one is taken, and without an item the text is
        // empty.
        _selectedSkin = string.IsNullOrEmpty(info.SelectedSkinId) ? info.Item?.GetSkinId(0) ?? "" : info.SelectedSkinId;
        switch (_currentItem)
        {
            case AvailableBoard:
                ShowItem(_boardWidget);
                ListenWhileShown(AppManagers.Boards.OnAvailableBoardsRefreshed, () => ShowItem(_boardWidget));
                break;
            case AvailableCharacter:
                ShowItem(_characterWidget);
                ListenWhileShown(AppManagers.Characters.OnAvailableCharactersRefreshed, () => ShowItem(_characterWidget));
                break;
            // A null item lands here too. Returning keeps the handlers below, which need
            // _currentItem, from being subscribed.
            default:
                EngineLog.Error($"Item not supported {_currentItem}");
                return;
        }
        ListenWhileShown(AppManagers.Characters.OnCharacterAdded, OnCharacterAdded);
        ListenWhileShown(AppManagers.Characters.OnOutfitAdded, OnCharacterAdded);
        ListenWhileShown(AppManagers.Boards.OnBoardAdded, OnBoardAdded);
        ListenWhileShown(AppManagers.Boards.OnBoardUpgradeAdded, OnBoardAdded);
        ListenWhileShown(_characterWidget.OnSelectionSkinChanged, OnSelectedItemChanged);
        ListenWhileShown(_boardWidget.OnSelectionSkinChanged, OnSelectedItemChanged);
    }

    public override void PrepareHide()
    {
        base.PrepareHide();
        // The coin display belongs to the top bar, which outlives this popup, so it has to be
        // taken back here.
        TopBar?.ShowEventCoinsTemporary(show: false, immediate: true);
    }

    /// <summary>What was bought is shown on a screen that covers this one. Only then the popup goes.</summary>
    public override void ViewFullyShown()
    {
        base.ViewFullyShown();
        if (_info is { IsDone: true }) UIManager.Instance!.NavigationManager.QueueGoBackNavigation();
    }

    public void HideAll()
    {
        _characterWidget.SetVisible(false);
        _boardWidget.SetVisible(false);
    }

    public void ShowItem(SkinnableItemDetailsWidget widget)
    {
        widget.SetVisible(true);
        widget.DisplayItem(_currentItem!, _selectedSkin, forceRebuild: false);
        // Called by hand because PrepareShow shows the item before it listens to the widgets'
        // OnSelectionSkinChanged.
        OnSelectedItemChanged(_selectedSkin);
    }

    /// <summary>Only some cost coins of the season.</summary>
    private void OnSelectedItemChanged(string skin) =>
        TopBar?.ShowEventCoinsTemporary(_currentItem!.GetProduct(skin)?.Cost is { CurrencyType: CurrencyType.EventCoins }, immediate: true);

    private void OnCharacterAdded(CharacterOutfitIdentifier character, RewardOrigin origin)
    {
        if (_currentItem is AvailableCharacter) OnItemAdded(character.Character, character.Outfit);
    }

    private void OnBoardAdded(BoardUpgradeIdentifier board, RewardOrigin origin)
    {
        if (_currentItem is AvailableBoard) OnItemAdded(board.Board, board.Upgrade);
    }

    /// <summary>
    /// Both ids must match exactly, including case. The |= keeps a mark once set: if the awaited
    /// skin arrives and then another one, IsDone stays true.
    /// </summary>
    private void OnItemAdded(string? item, string? skin) => _info!.IsDone |= _autoCloseOnPurchase && item == _currentItem!.ID && skin == _selectedSkin;
}
