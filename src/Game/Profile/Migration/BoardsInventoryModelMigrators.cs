/*
 * Turns two older forms of the board inventory into the present one, where each board and upgrade
 * can carry an expiration. Both migrators wrap their boards with the same Lift, which makes them
 * permanent.
 */
using MAVRO.Economy.Boards;
using MAVRO.Profile.Expiring;

namespace MAVRO.Profile.Migration;

/// <summary>The first form was a list of boards that all belonged to the player. Now some may be lent.</summary>
public sealed class BoardsInventoryModelMigratorV1 : ModelMigrator<BoardsInventoryModelV1, BoardsInventoryModel>
{
    protected override BoardsInventoryModel MigrateInner(BoardsInventoryModelV1 older)
    {
        var boards = new BoardsInventoryModel { SelectedBoard = older.SelectedBoard };
        // Boards that are null or have no id are skipped. TryAdd keeps the first of two boards
        // with the same id, where Add would throw.
        foreach (var board in older.OwnedBoards ?? [])
            if (board?.ID is { } id) boards.OwnedBoards.TryAdd(id, Lift(board));
        return boards;
    }

    internal static ExpirableValue<OwnedBoardEntry> Lift(OwnedBoardEntryV1 board) =>
        ExpirableFactory.Permanent(new OwnedBoardEntry { ID = board.ID, OwnedUpgrades = ExpirableMigratorUtils.ToGenericExpirableDictionary(board.OwnedUpgrades) });
}

public sealed class BoardsInventoryModelMigratorV2 : ModelMigrator<BoardsInventoryModelV2, BoardsInventoryModel>
{
    protected override BoardsInventoryModel MigrateInner(BoardsInventoryModelV2 older) => new()
    {
        SelectedBoard = older.SelectedBoard,
        OwnedBoards = (older.OwnedBoards ?? [])
            .Where(entry => entry.Value != null)
            .ToDictionary(entry => entry.Key, entry => BoardsInventoryModelMigratorV1.Lift(entry.Value))
    };
}
