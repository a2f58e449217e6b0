using MAVRO.Backend.GameData;

namespace MAVRO.Economy.Boards;

/// <summary>Knows the player's hoverboards.</summary>
public class BoardsManager
{
    private const string NoUpgrade = "default";

    public void Initialize() { }

    /// <summary>How a board looks and rides with an upgrade, or without one. None for an unknown board.</summary>
    public BoardVariationData? GetBoardVariationData(string? board, string? upgrade)
    {
        var data = GameDataManager.Instance.Boards?.GetBoard(board);
        return string.IsNullOrEmpty(upgrade) || upgrade == NoUpgrade ? data?.DefaultVariation : data?.GetUpgrade(upgrade)?.Variation;
    }
}
