using MAVRO.Base.Json;
using MAVRO.Economy.Items;

namespace MAVRO.Economy.Boards;

/// <summary>A board with one of its upgrades. Written "board.upgrade".</summary>
public struct BoardUpgradeIdentifier(string? board, string? upgrade = "") : IItemSkinIdentifier, IEquatable<BoardUpgradeIdentifier>
{
    public const string DefaultBoardUpgrade = "default";

    [SerializedAs("board")] public string? Board = board;
    [SerializedAs("upgrade")] public string? Upgrade = upgrade;

    public static BoardUpgradeIdentifier None => default;

    public readonly string? ItemId => Board;
    public readonly string? SkinId => Upgrade;
    public readonly bool IsDefault => string.IsNullOrEmpty(Upgrade) || Upgrade == DefaultBoardUpgrade;

    /// <summary>The upgrade as a list, which is empty for the board itself.</summary>
    public readonly string[] Upgrades => IsDefault ? HoverboardConstants.NoUpgradesList : [Upgrade!];

    public static BoardUpgradeIdentifier FromID(string id)
    {
        var dot = id.IndexOf('.');
        return dot < 0 ? new(id, DefaultBoardUpgrade) : new(id[..dot], id[(dot + 1)..]);
    }

    /// <summary>All ways to name a board as it comes are equal.</summary>
    public readonly bool Equals(BoardUpgradeIdentifier other) => Board == other.Board && (Upgrade == other.Upgrade || IsDefault && other.IsDefault);
    public override readonly bool Equals(object? other) => other is BoardUpgradeIdentifier identifier && Equals(identifier);
    public override readonly int GetHashCode() => HashCode.Combine(Board, IsDefault ? "" : Upgrade);
    public override readonly string ToString() => string.IsNullOrEmpty(Upgrade) ? Board ?? "" : $"{Board}.{Upgrade}";
}
