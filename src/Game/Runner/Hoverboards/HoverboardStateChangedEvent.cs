/*
 * Tells listeners which board effect was activated or deactivated.
 */
namespace MAVRO.Runner.Hoverboards;

public readonly record struct HoverboardStateChangedEvent(HoverboardPowerEffect Board, bool IsActive);
