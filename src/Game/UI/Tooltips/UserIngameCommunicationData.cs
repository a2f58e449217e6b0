using MAVRO.Economy.Conditions;

namespace MAVRO.UI.Tooltips;

/// <summary>Which hints the screens give, from the game data.</summary>
public sealed class UserIngameCommunicationData
{
    /// <summary>By the name of the screen.</summary>
    public Dictionary<string, TooltipContext> Tooltips = [];
}

public sealed class TooltipContext
{
    public string Id = "";

    /// <summary>The most that one showing of the screen brings.</summary>
    public int MaxTooltipsPerSession;

    /// <summary>The important ones first.</summary>
    public TooltipEntry[] Entries = [];
}

public sealed class TooltipEntry
{
    public string Id = "";

    /// <summary>Hours until it may come again.</summary>
    public int Cooldown;
    public TooltipIdentifier Identifier;
    public TooltipLocation Location;
    public TooltipArrowAnchor Anchor;

    /// <summary>The key of its text.</summary>
    public string Locale = "";
    public RequirementsCollection? Requirements;
}
