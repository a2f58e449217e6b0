namespace MAVRO.Runner.Motor;

/// <param name="IsUserTriggeredJump">The player asked for it, not a ramp or a spring.</param>
public readonly record struct JumpEventData(bool IsUserTriggeredJump);
