/*
 * Fills the collection grid with the available boards and keeps each cell in step with the boards
 * manager. The grid supplies the list and the selected board, while a cell listens for itself and
 * redraws its picture when its own board gains or changes an extra. Selection and ownership marks
 * are handed to the base cell.
 */
using MAVRO.App;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Items;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Sources;
using MAVRO.Engine.Drawing;
using MAVRO.Notices.Badges;
using MAVRO.Run.Scoring;
using MAVRO.Screens.ItemVisuals;

namespace MAVRO.Screens.Collection;

public sealed class BoardGrid : SkinnableItemGrid
{
    /// <summary>
    /// With no board selected an empty id is used, so an identifier is returned in either case.
    /// </summary>
    public override IItemSkinIdentifier SelectedItemIdentifier => BoardUpgradeIdentifier.FromID(AppManagers.Boards.SelectedBoard ?? "");
    protected override List<SkinnableItem> GetItems() => [.. AppManagers.Boards.GetAvailableBoards()];
}

/// <summary>A board with what is fitted to it.</summary>
public sealed class BoardGridCell : SkinnableItemGridCell
{
    public override IItemSkinIdentifier DisplayedItemIdentifier => Item == null ? BoardUpgradeIdentifier.None : BoardUpgradeIdentifier.FromID(Item.ID);
    protected override TemporaryMultiplierType MultiplierType => TemporaryMultiplierType.Hoverboard;

    protected override Sprite? FindPicture() => ItemPictures.Find((AvailableBoard)Item!);
    protected override string GetNotificationPath(string id) => InGameNotificationsHelper.BoardNotification(id);

    protected override void OnEnabled()
    {
        Listen(AppManagers.Boards.OnSelectedBoardChanged, OnSelected);
        Listen(AppManagers.Boards.OnBoardAdded, OnAdded);
        Listen(AppManagers.Boards.OnBoardUpgradeAdded, OnUpgradeAdded);
        Listen(AppManagers.Boards.OnBoardUpgradeStateChanged, OnFitted);
    }

    private void OnSelected(AvailableBoard? board) => HandleSelectedItemChanged(new BoardUpgradeIdentifier(board?.ID ?? "", ""));
    private void OnAdded(BoardUpgradeIdentifier board, RewardOrigin origin) => ShowOwned();
    /// <summary>
    /// The event carries just an identifier, so the board is looked up and then treated like a
    /// change of what is fitted.
    /// </summary>
    private void OnUpgradeAdded(BoardUpgradeIdentifier board, RewardOrigin origin) => OnFitted(AppManagers.Boards.GetBoard(board.Board));

    private void OnFitted(AvailableBoard? board)
    {
        // The null check matters for an empty cell: its Item is null too, and would otherwise
        // match a missing board and go on to draw.
        if (board != null && board == Item) UpdateVisuals();
    }
}
