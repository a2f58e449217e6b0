using MAVRO.Engine.Drawing;
using MAVRO.Runner.Powers;

namespace MAVRO.Runner.Hoverboards;

/// <summary>What boards can do in this scene, and how.</summary>
public sealed class MainHoverboardSystemData : Component
{
    [Authored] public string DefaultSet { get; private set; } = "default";
    [Authored] public PowerConfigDefaultBoard DefaultHoverboardPower { get; private set; }
    [Authored] public PowerConfigMysteryRandomBoard AlternativeHoverboardPower { get; private set; }

    /// <summary>What every board does, whatever else it can.</summary>
    [Authored] public PowerEffect DefaultHoverboardPowerEffect { get; private set; }
    [Authored] public PowerEffect RandomHoverboardPowerEffect { get; private set; }
    [Authored] public List<HoverboardPowerMapping> PowerEffects { get; private set; } = [];
    [Authored] public List<CustomHoverboardPowerMapping> CustomPowerEffects { get; private set; } = [];
    [Authored] public List<HoverboardPowerUIVisuals> PowerVisuals { get; private set; } = [];
}

[Authored]
public sealed class HoverboardPowerMapping
{
    public HoverboardPowerType PowerType;
    public PowerEffect PowerEffect;
}

/// <summary>For boards that do something in their own way.</summary>
[Authored]
public sealed class CustomHoverboardPowerMapping
{
    public string Id = "";
    public PowerEffect PowerEffect;
}

/// <summary>The sign of a power on screens.</summary>
[Authored]
public sealed class HoverboardPowerUIVisuals
{
    public HoverboardPowerType PowerType;
    public Sprite? Icon;
    public Color BackgroundIconColor = Color.White, ForegroundIconColor = Color.White;
}
