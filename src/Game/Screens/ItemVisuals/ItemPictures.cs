using MAVRO.Content;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Drawing;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>The pictures of couriers in their outfits, and of boards with what was fitted to them.</summary>
public static class ItemPictures
{
    private const string Folder = "pictures/icons/", FittedBoards = "pictures/boards/", Ending = ".png", FromHeadToToe = "_full", FirstBoard = "default";

    /// <summary>The name of the asset, for a reward of either kind.</summary>
    public static string NameOf(RewardItemData item) => item.Type == RewardType.Character
        ? item.GetCharacterOutfitId() is var outfit ? NameOf("", outfit.Character, outfit.IsDefault ? "" : outfit.Outfit) : ""
        : item.GetBoardUpgradeId() is var upgrade ? NameOfBoard(upgrade.Board, upgrade.IsDefault ? "" : upgrade.Upgrade) : "";

    /// <summary>None if nobody has drawn it.</summary>
    public static Sprite? Find(RewardItemData item) => Find(NameOf(item) + Ending);

    /// <summary>From head to toe, to see the cloth.</summary>
    /// <inheritdoc cref="Find(RewardItemData)"/>
    public static Sprite? FindWhole(RewardItemData item) => Find(NameOf(item) + FromHeadToToe + Ending) ?? Find(item);

    /// <summary>A board with all that is switched on. As it comes, if nobody has drawn it so.</summary>
    public static Sprite? Find(AvailableBoard board)
    {
        var extras = board.GetActiveUpgrades().Where(static extra => extra != HoverboardConstants.NoUpgrades).Order(StringComparer.Ordinal);
        return Find(FittedBoards + string.Join('_', extras.Prepend(board.ID)) + Ending) ?? Find(NameOfBoard(board.ID, "") + Ending);
    }

    private static Sprite? Find(string id) => GameContent.Library.Find<Sprite>(id);

    /// <summary>The first one is simply the board.</summary>
    private static string NameOfBoard(string? id, string? variant) => id == FirstBoard ? NameOf("", "board", variant) : NameOf("board_", id, variant);

    private static string NameOf(string kind, string? id, string? variant) => (Folder + kind + id + (string.IsNullOrEmpty(variant) ? "" : "_" + variant)).ToLowerInvariant();
}
