/*
 * Picks the map for an event's addition; Default has none.
 */
namespace MAVRO.Run.Scoring;

public enum TemporaryMultiplierType { Default, Character, Hoverboard }
