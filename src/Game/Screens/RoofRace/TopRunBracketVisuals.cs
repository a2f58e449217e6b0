using MAVRO.Engine.Drawing;

namespace MAVRO.Screens.RoofRace;

/// <summary>How the brackets look.</summary>
public sealed class TopRunBracketVisuals : DataAsset
{
    [Authored] private TopRunBracketConfig[] _bracketConfigs = [];

    public TopRunBracketConfig? FindBracketConfig(string? bracket)
    {
        foreach (var config in _bracketConfigs)
            if (config.BracketId == bracket) return config;
        return null;
    }
}

[Authored]
public sealed class TopRunBracketConfig
{
    public string BracketId { get; private set; } = "";

    /// <summary>Its section in the list.</summary>
    public TopRunBracketWidget? BracketTemplate { get; private set; }

    /// <summary>None for a bracket without a medal.</summary>
    public Sprite? MedalSprite { get; private set; }

    /// <summary>The same, to be handed over.</summary>
    public SceneObject? MedalModelTemplate { get; private set; }
}
