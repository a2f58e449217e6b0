using MAVRO.Core.Json;
using MAVRO.Runner.Hoverboards;

namespace MAVRO.Economy.Boards;

/// <summary>Every hoverboard there is.</summary>
public sealed class BoardDataCollection
{
    [SerializedAs("defaultBoards")] public DefaultBoardsData? DefaultBoards;
    [SerializedAs("boards")] public Dictionary<string, BoardData> Boards = [];

    public BoardData? GetBoard(string? id) => string.IsNullOrEmpty(id) ? null : Boards.GetValueOrDefault(id);
}

public sealed class DefaultBoardsData
{
    /// <summary>What every player has, perhaps with an upgrade behind a dot. The first one is selected.</summary>
    [SerializedAs("startingBoards")] public string[] StartingBoardIDs = [];
}

public sealed class BoardData
{
    [JsonKey, SerializedAs("id")] public string ID = "";
    [SerializedAs("upgrades")] public BoardUpgradeData[]? Upgrades;

    /// <summary>The board without upgrades.</summary>
    [SerializedAs("defaultVariation")] public BoardVariationData? DefaultVariation;
    [SerializedAs("showDescriptionLabel")] public bool ShowDescriptionLabel;

    /// <summary>Higher ones stand first in lists.</summary>
    [SerializedAs("priority")] public int Priority;

    public BoardUpgradeData? GetUpgrade(string? id) => string.IsNullOrWhiteSpace(id) ? null : Array.Find(Upgrades ?? [], upgrade => upgrade.ID.Equals(id, StringComparison.InvariantCultureIgnoreCase));
}

public sealed class BoardUpgradeData
{
    [SerializedAs("id")] public string ID = "";
    [SerializedAs("variation")] public BoardVariationData? Variation;
}

/// <summary>How a board looks, and what it can do.</summary>
public sealed class BoardVariationData
{
    [SerializedAs("powerType"), EnumAsString] public HoverboardPowerType PowerType;
    [SerializedAs("unlockProduct")] public string? UnlockProduct;

    /// <summary>"board.upgrade".</summary>
    [SerializedAs("referenceId")] public string? ReferenceId;
    [SerializedAs("overrideIcon")] public string? OverrideIcon;
    [SerializedAs("iconForeground")] public string? IconForegroundColor;
    [SerializedAs("iconBackground")] public string? IconBackgroundColor;
    [SerializedAs("name")] public string? Name;
    [SerializedAs("customPowerEffect")] public string? CustomPowerEffectId;
}
