/*
 * Decides which action button a board shows and what a press on it does. GetButtonType picks the
 * type from ownership and the skin looked at, and the callbacks hooked in OnCreated fill in the
 * locked banner or the on/off toggle when their type is shown. Presses go to the boards manager,
 * and its events lead back through the listeners to a refresh, so what is selected or fitted is
 * read from there and not stored here.
 */
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Items;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Text;
using MAVRO.Screens.Purchase;
using MAVRO.UI.Controls;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Collection;

/// <summary>What was fitted to a board can be taken off again.</summary>
public class BoardActionButtonWidget : SkinnableItemActionButton
{
    private const string UnlockFirstKey = "ui.boards.unlockFirst";

    [Authored] private ToggleButton _turnOnToggle;

    /// <summary>Beside the toggle: what it is, and whether it is on.</summary>
    [Authored] private RichTextLocalized? _upgradeName;
    [Authored] private SceneObject? _onText, _offText;
    [Authored] private Label _lockedText;
    [Authored] private PriceDisplay? _lockedPrice;
    [Authored] private Color _nextUnlockableColor = new(0, 0, 0);

    private static BoardsManager Boards => AppManagers.Boards;
    private AvailableBoard Board => (AvailableBoard)Item!;

    protected override string GetButtonType()
    {
        // The checks run from most to least owned. An owned board on its plain skin is Selected or
        // Select, and an owned extra on it is a toggle. An extra for a board the player lacks
        // takes LockedUnlessOffered; what remains, an unowned plain board or a missing extra on an
        // owned one, goes by its source.
        if (Board.IsOwned && IsShowingDefaultSkin) return Boards.SelectedBoard == Item!.ID ? ActionButtonType.Selected : ActionButtonType.Select;
        if (Board.IsOwned && Board.IsUpgradeOwned(SelectedSkin)) return ActionButtonType.UpgradeToggle;
        return !Board.IsOwned && !IsShowingDefaultSkin ? LockedUnlessOffered : GetTypeBySource();
    }

    protected override IItemSkinIdentifier? GetItemIdentifier() => new BoardUpgradeIdentifier(Item!.ID, SelectedSkin);
    protected override void OnSelectButtonPressed() => Boards.SelectBoard(Item!.ID);

    /// <summary>
    /// Only the manager is told here; the redraw is left to the listener on
    /// OnBoardUpgradeStateChanged.
    /// </summary>
    protected override void OnUpgradeButtonToggled(bool isOn)
    {
        var upgrade = new BoardUpgradeIdentifier(Item!.ID, SelectedSkin);
        if (isOn) Boards.TurnOnUpgrade(upgrade);
        else Boards.TurnOffUpgrade(upgrade);
    }

    /// <summary>A second touch on what was fitted.</summary>
    public void ToggleUpgrade() => OnUpgradeButtonToggled(!Board.IsUpgradeOn(SelectedSkin));

    protected override void OnCreated()
    {
        base.OnCreated();
        HookOnShowCallback(ActionButtonType.Locked, ShowLockedUpgradeBanner);
        HookOnShowCallback(ActionButtonType.UpgradeToggle, ShowUpgradeToggle);
    }

    protected override void OnEnabled()
    {
        Listen(Boards.OnBoardAdded, OnAdded);
        Listen(Boards.OnBoardUpgradeAdded, OnAdded);
        Listen(Boards.OnSelectedBoardChanged, OnChanged);
        Listen(Boards.OnBoardUpgradeStateChanged, OnChanged);
    }

    private void OnAdded(BoardUpgradeIdentifier board, RewardOrigin origin)
    {
        // Ownership is read from Item, so the shown board is fetched again before the refresh.
        // Other boards leave Item alone but still refresh.
        if (board.Board == Item?.ID) Item = Boards.GetBoard(Item!.ID);
        RefreshIfShown();
    }

    /// <summary>
    /// The board passed in is not looked at: choosing another one must also turn this button from
    /// Selected back to Select.
    /// </summary>
    private void OnChanged(AvailableBoard? board) => RefreshIfShown();

    private void ShowUpgradeToggle()
    {
        // The text callback below captures these locals, so it keeps naming this board and extra
        // even if Item or the selected skin changes before it runs again.
        var (isOn, board, upgrade) = (Board.IsUpgradeOn(SelectedSkin), Item!.ID, SelectedSkin);
        _turnOnToggle.SilentToggle(isOn);
        _upgradeName.OrNull()?.SetText(() => AppManagers.Localization.GetString("boards", board, upgrade));
        _onText.OrNull()?.Active = isOn;
        _offText.OrNull()?.Active = !isOn;
    }

    private void ShowLockedUpgradeBanner()
    {
        // The banner names the board and not the extra, as it is the board that has to come first.
        var board = UIHelper.ColorText(LocalizationHelper.GetBoardName(Item!.ID), _nextUnlockableColor);
        _lockedText.Text = AppManagers.Localization.FormatString(UnlockFirstKey, board);
        if (_lockedPrice.IsAlive()) SetSelectedItemPrice(_lockedPrice);
    }
}
