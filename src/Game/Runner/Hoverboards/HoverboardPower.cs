namespace MAVRO.Runner.Hoverboards;

/// <summary>One thing that a board can do.</summary>
/// <param name="CustomPowerEffectId">Where it does it in its own way. Else empty.</param>
public sealed record HoverboardPower(HoverboardPowerType PowerType, string CustomPowerEffectId = "")
{
    public override string ToString() => PowerType.ToString();
}
