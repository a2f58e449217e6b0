using MAVRO.Core.Json;
using MAVRO.Profile;
using MAVRO.Profile.Expiring;

namespace MAVRO.Economy.Boards;

/// <summary>The player's hoverboards and their upgrades.</summary>
public sealed class BoardsInventoryModel : ModelBase
{
    public const string StaticIdentifier = "boards", FilePath = "boards_inventory.json";

    [SerializedAs("selected")] public string? SelectedBoard;

    /// <summary>What to return to when a borrowed board goes.</summary>
    [SerializedAs("lastPermanentSelectedBoard")] public string? LastPermanentSelectedBoard;
    [SerializedAs("owned")] public Dictionary<string, ExpirableValue<OwnedBoardEntry>> OwnedBoards = [];

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    public OwnedBoardEntry? GetOwnedBoard(string? boardId) => !string.IsNullOrEmpty(boardId) && OwnedBoards.TryGetValue(boardId, out var entry) ? entry.Value : null;

    /// <summary>For good, with the upgrade switched on.</summary>
    public OwnedBoardEntry AddBoard(string boardId, string? upgradeId)
    {
        var board = GetOwnedBoard(boardId);
        if (board == null) OwnedBoards[boardId] = ExpirableFactory.Permanent(board = new() { ID = boardId });
        if (!string.IsNullOrEmpty(upgradeId)) board.AddUpgrade(upgradeId, true);
        NotifyChanges();
        return board;
    }
}
