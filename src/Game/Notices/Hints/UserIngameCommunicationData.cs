using MAVRO.Base.Json;
using MAVRO.Economy.Conditions;
using MAVRO.UI.Tooltips;

namespace MAVRO.Notices.Hints;

/// <summary>Which hints the screens give, from the game data.</summary>
public sealed class UserIngameCommunicationData
{
    /// <summary>By the name of the screen.</summary>
    [SerializedAs("tooltips")] public Dictionary<string, TooltipContext> Tooltips = [];
}

public sealed class TooltipContext
{
    [SerializedAs("id")] public string Id = "";

    /// <summary>The most that one showing of the screen brings.</summary>
    [SerializedAs("maxTooltipsPerSession")] public int MaxTooltipsPerSession;

    /// <summary>The important ones first.</summary>
    [SerializedAs("entries")] public TooltipEntry[] Entries = [];
}

public sealed class TooltipEntry
{
    [SerializedAs("id")] public string Id = "";

    /// <summary>Hours until it may come again.</summary>
    [SerializedAs("cooldown")] public int Cooldown;
    [SerializedAs("identifier"), EnumAsString] public TooltipIdentifier Identifier;
    [SerializedAs("location"), EnumAsString] public TooltipLocation Location;
    [SerializedAs("anchor"), EnumAsString] public TooltipArrowAnchor Anchor;

    /// <summary>The key of its text.</summary>
    [SerializedAs("locale")] public string Locale = "";
    [SerializedAs("requirements")] public RequirementsCollection? Requirements;
}
