/*
 * Lets saves from before be read: both models carry the identifier of BoardsInventoryModel, and
 * their entries hold a plain boolean for each upgrade, where OwnedBoardEntry holds one that can
 * expire.
 */
using MAVRO.Base.Json;
using MAVRO.Profile;

namespace MAVRO.Economy.Boards;

// How boards were stored before. Only read.

public sealed class BoardsInventoryModelV1 : ModelBase
{
    [SerializedAs("selected")] public string? SelectedBoard;
    [SerializedAs("owned")] public OwnedBoardEntryV1[]? OwnedBoards;

    public override string Identifier => BoardsInventoryModel.StaticIdentifier;
    public override string FileName => "";
}

public sealed class BoardsInventoryModelV2 : ModelBase
{
    [SerializedAs("selected")] public string? SelectedBoard;
    /// <summary>
    /// The entries are of the same type as in V1, but sit in a map by string key instead of an
    /// array.
    /// </summary>
    [SerializedAs("owned")] public Dictionary<string, OwnedBoardEntryV1>? OwnedBoards;

    public override string Identifier => BoardsInventoryModel.StaticIdentifier;
    public override string FileName => "";
}

public sealed class OwnedBoardEntryV1
{
    [SerializedAs("id")] public string? ID;
    [SerializedAs("ownedUpgrades")] public Dictionary<string, bool>? OwnedUpgrades = [];
}
