using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Base.Logging;

namespace MAVRO.Economy.Boards;

/// <summary>Every hoverboard there is.</summary>
public sealed class BoardDataCollection
{
    private const string AddedUpgrade = " [Add new content] Added upgrade to board ", AddedBoard = " [Add new content] Added new board ";

    [SerializedAs("defaultBoards")] public DefaultBoardsData DefaultBoards = new();
    [SerializedAs("boards")] public Dictionary<string, BoardData> Boards = [];

    public bool BoardExists(string? id) => GetBoard(id) != null;
    public BoardData? GetBoard(string? id) => string.IsNullOrEmpty(id) ? null : Boards.GetValueOrDefault(id);

    /// <summary>For trying out boards that have no game data yet. Known ones get the upgrades on top of their own.</summary>
    public void AddBoardsData(IEnumerable<BoardData> boards)
    {
        foreach (var board in boards)
        {
            if (GetBoard(board.ID) is { } known)
            {
                if (board.Upgrades is { Length: > 0 } upgrades) known.Upgrades = [.. known.Upgrades ?? [], .. upgrades];
                EngineLog.Info(AddedUpgrade + board.ID);
            }
            else
            {
                Boards[board.ID] = board;
                EngineLog.Info(AddedBoard + board.ID);
            }
        }
    }

    /// <summary>Known boards are replaced.</summary>
    public static void AddBoardsData(IEnumerable<BoardData> boards, BoardDataCollection target)
    {
        foreach (var board in boards)
        {
            EngineLog.Info((target.Boards.ContainsKey(board.ID) ? AddedUpgrade : AddedBoard) + board.ID);
            target.Boards[board.ID] = board;
        }
    }
}

public sealed class DefaultBoardsData
{
    /// <summary>What every player has, perhaps with an upgrade behind a dot. The first one is selected.</summary>
    [SerializedAs("startingBoards"), TypedKeyReference(typeof(BoardData))] public string[] StartingBoardIDs = [];
}
