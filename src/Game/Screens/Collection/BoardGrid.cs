using MAVRO.App;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Items;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Sources;
using MAVRO.Notices.Badges;
using MAVRO.Run.Scoring;

namespace MAVRO.Screens.Collection;

public sealed class BoardGrid : SkinnableItemGrid
{
    public override IItemSkinIdentifier SelectedItemIdentifier => BoardUpgradeIdentifier.FromID(AppManagers.Boards.SelectedBoard ?? "");
    protected override List<SkinnableItem> GetItems() => [.. AppManagers.Boards.GetAvailableBoards()];
}

public sealed class BoardGridCell : SkinnableItemGridCell
{
    public override IItemSkinIdentifier DisplayedItemIdentifier => Item == null ? BoardUpgradeIdentifier.None : BoardUpgradeIdentifier.FromID(Item.ID);
    protected override TemporaryMultiplierType MultiplierType => TemporaryMultiplierType.Hoverboard;
    protected override RewardType PictureType => RewardType.Hoverboard;

    protected override string GetNotificationPath(string id) => InGameNotificationsHelper.BoardNotification(id);

    protected override void OnEnabled()
    {
        Listen(AppManagers.Boards.OnSelectedBoardChanged, OnSelected);
        Listen(AppManagers.Boards.OnBoardAdded, OnAdded);
    }

    private void OnSelected(AvailableBoard? board) => HandleSelectedItemChanged(new BoardUpgradeIdentifier(board?.ID ?? "", ""));
    private void OnAdded(BoardUpgradeIdentifier board, RewardOrigin origin) => ShowOwned();
}
