using MAVRO.Runner.Hoverboards;

namespace MAVRO.Runner.Powers;

/// <summary>Why a power pauses others, where that depends on the board and not on content.</summary>
[Flags]
public enum RuntimePowerPauseFlags { None = 0, SuperJump = 1 }

public static class RuntimePausePowerFlagsConverter
{
    public static RuntimePowerPauseFlags ConvertFrom(HoverboardPowerType type) => type == HoverboardPowerType.SuperJump ? RuntimePowerPauseFlags.SuperJump : RuntimePowerPauseFlags.None;
}
