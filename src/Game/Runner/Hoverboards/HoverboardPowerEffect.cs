namespace MAVRO.Runner.Hoverboards;

/// <summary>The board under the character's feet.</summary>
public class HoverboardPowerEffect : Component;
