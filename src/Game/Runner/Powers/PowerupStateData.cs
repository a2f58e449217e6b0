namespace MAVRO.Runner.Powers;

/// <summary>What the power-up events carry. One shared instance is filled anew for every dispatch: read it, don't keep it.</summary>
public sealed class PowerupStateData
{
    private static readonly PowerupStateData _shared = new();

    public PowerType Type { get; private set; }
    public bool Enabled { get; private set; }

    public static PowerupStateData From(PowerType type, bool enabled)
    {
        (_shared.Type, _shared.Enabled) = (type, enabled);
        return _shared;
    }
}
