/*
 * Names board powers, by which their effects and visuals are looked up.
 */
namespace MAVRO.Runner.Hoverboards;

public enum HoverboardPowerType { None, SuperJump, StayLow, SuperSpeed, Speed, DoubleJump, SmoothDrift, ZapSideways, Vanity }
