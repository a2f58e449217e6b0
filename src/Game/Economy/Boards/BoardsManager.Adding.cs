/*
 * Brings a board or an upgrade into the inventory and tells the rest of the game.
 * AddBoardOrUpgrade finds or inserts the menu item, marks the piece as owned among the sources,
 * writes it to the inventory and raises one of two events. After that it updates the achievement,
 * clears badges and may select the new piece. For something already owned it stops once the
 * sources are marked, without an event.
 */
using MAVRO.App;
using MAVRO.Base;
using MAVRO.Base.Logging;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Sources;
using MAVRO.Notices.Badges;

namespace MAVRO.Economy.Boards;

/// <summary>How boards and upgrades come to the player: always for good.</summary>
public partial class BoardsManager
{
    private const string OwnBoards = "OwnBoards";

    /// <summary>
    /// A new board must not replace the selection during a run or a season hunt delivery, nor when
    /// old purchases are merely restored.
    /// </summary>
    public bool ShouldAutoSelectWhenAdded(RewardOrigin origin) =>
        !AppManagers.CoreRunner.IsInActiveRun && !AppManagers.SeasonHunt.IsDelivering && origin != RewardOrigin.PurchaseRestored;

    public void AddBoardOrUpgrade(BoardUpgradeIdentifier identifier, RewardOrigin origin)
    {
        var item = GetBoard(identifier.Board) ?? InsertBoard(identifier, origin);
        item.AddSource(ItemSource.Owned, identifier.Upgrade);
        AddSource(identifier, ItemSource.Owned);
        var upgrade = item.Data.GetUpgrade(identifier.Upgrade);
        var inventory = Inventory;
        // Read afresh because it decides the branch: with an entry only the upgrade can be new,
        // without one the whole board is.
        item.State = inventory.GetOwnedBoard(item.ID);
        if (item.State is { } state)
        {
            // Must come before the test for a missing upgrade. Otherwise "default", which needs no
            // place among the upgrades, could be reported as an error.
            if (identifier.IsDefault || state.HasUpgrade(identifier.Upgrade!)) return;
            if (upgrade == null)
            {
                CrashReportWrapper.LogException(new VantorException($"No upgrade found for {identifier}"));
                return;
            }
            inventory.AddBoard(item.ID, identifier.Upgrade);
            OnBoardUpgradeAdded.Raise(identifier, origin);
        }
        else
        {
            item.State = inventory.AddBoard(item.ID, identifier.Upgrade);
            OnBoardAdded.Raise(identifier, origin);
        }
        RefreshAchievements();
        ClearBadges(identifier, item.GetProduct(identifier.Upgrade));
        if (!ShouldAutoSelectWhenAdded(origin)) return;
        // TurnOnUpgrade selects the board as well, so SelectBoard is needed only for a plain
        // board.
        if (upgrade != null) TurnOnUpgrade(identifier);
        else SelectBoard(item.ID);
    }

    public void RemoveBoardUpgradeNotification(BoardUpgradeIdentifier identifier, UINotificationType type)
    {
        // An empty upgrade becomes "default", so that both ways to name the plain board lead to
        // the same notification.
        var upgrade = identifier.IsDefault ? HoverboardConstants.NoUpgrades : identifier.Upgrade!;
        AppManagers.InGameNotifications.RemoveNotification(InGameNotificationsHelper.BoardUpgradeNotification(identifier.Board!, upgrade), type);
    }

    public virtual void RefreshAchievements()
    {
        if (AppManagers.Profiles.Current == null || AppManagers.Achievements.GetAchievement(OwnBoards) is not { } achievement) return;
        // Set to the whole count instead of raised by one, so repeated calls give the same result.
        achievement.Progress = Inventory.OwnedBoards.Count;
        AppManagers.Achievements.SaveState();
    }

    private AvailableBoard InsertBoard(BoardUpgradeIdentifier identifier, RewardOrigin origin)
    {
        // Only logged, and the board is still inserted. The exception below comes when the
        // catalogue doesn't know the board at all.
        if (!origin.IsExternalRewardOrigin())
            CrashReportWrapper.LogException(new VantorException($"Trying to add non-available board: {identifier} via {origin}"));
        return _available.Insert(Prepare(identifier.Board) ?? throw new VantorException($"No board found for {identifier}"));
    }

    private void ClearBadges(BoardUpgradeIdentifier identifier, ProductData? product)
    {
        if (product == null) return;
        var badges = AppManagers.InGameNotifications;
        // The two tests are independent: a free product from an event loses its gift, offer and
        // event badges in one call.
        if (product.IsFree)
        {
            RemoveBoardUpgradeNotification(identifier, UINotificationType.Gift);
            badges.RemoveNotification(InGameNotificationsHelper.OffersFreeNonConsumable(product.Id), UINotificationType.Generic);
        }
        if (product.Origin == ProductOrigin.Event)
            badges.RemoveNotification(InGameNotificationsHelper.BoardNotification(identifier.Board!), UINotificationType.Event);
    }
}
