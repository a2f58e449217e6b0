using MAVRO.Content;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Drawing;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>The pictures of couriers in their outfits, and of boards with what was fitted to them.</summary>
public static class ItemPictures
{
    private const string Folder = "pictures/icons/", Ending = ".png", FromHeadToToe = "_full", Boards = "board_";

    /// <summary>The name of the asset, for a reward of either kind.</summary>
    public static string NameOf(RewardItemData item) => item.Type == RewardType.Character
        ? item.GetCharacterOutfitId() is var outfit ? NameOf("", outfit.Character, outfit.IsDefault ? "" : outfit.Outfit) : ""
        : item.GetBoardUpgradeId() is var upgrade ? NameOf(Boards, upgrade.Board, upgrade.IsDefault ? "" : upgrade.Upgrade) : "";

    /// <summary>None if nobody has drawn it.</summary>
    public static Sprite? Find(RewardItemData item) => Find(NameOf(item) + Ending);

    /// <summary>From head to toe, to see the cloth.</summary>
    /// <inheritdoc cref="Find(RewardItemData)"/>
    public static Sprite? FindWhole(RewardItemData item) => Find(NameOf(item) + FromHeadToToe + Ending) ?? Find(item);

    private static Sprite? Find(string id) => GameContent.Library.Find<Sprite>(id);
    private static string NameOf(string kind, string? id, string? variant) => (Folder + kind + id + (string.IsNullOrEmpty(variant) ? "" : "_" + variant)).ToLowerInvariant();
}
