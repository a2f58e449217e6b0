using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Sources;

namespace MAVRO.Economy.Boards;

/// <summary>Knows the player's hoverboards.</summary>
public class BoardsManager
{
    private const string NoUpgrade = "default";

    /// <summary>With the id of the board.</summary>
    public event Action<string?>? OnSelectedBoardChanged { add { } remove { } }
    public event Action<BoardUpgradeIdentifier, RewardOrigin>? OnBoardAdded { add { } remove { } }

    public string? SelectedBoard => AppManagers.Profiles.Current.Boards.SelectedBoard;

    public void Initialize() { }

    /// <summary>How a board looks and rides with an upgrade, or without one. None for an unknown board.</summary>
    public BoardVariationData? GetBoardVariationData(string? board, string? upgrade)
    {
        var data = GameDataManager.Instance.Boards?.GetBoard(board);
        return string.IsNullOrEmpty(upgrade) || upgrade == NoUpgrade ? data?.DefaultVariation : data?.GetUpgrade(upgrade)?.Variation;
    }

    public bool IsOwned(BoardUpgradeIdentifier identifier) => AppManagers.Profiles.Current.Boards.GetOwnedBoard(identifier.Board) is { } board && (identifier.IsDefault || board.OwnedUpgrades.ContainsKey(identifier.Upgrade!));
    public void AddSource(string id, ItemSource source, string relatedData) { }

    /// <inheritdoc cref="Characters.CharactersManager.ConsumeExpirable"/>
    public void ConsumeExpirable() { }
}
