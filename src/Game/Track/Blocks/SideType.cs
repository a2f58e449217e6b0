/*
 * Tells the left side of the track from the right.
 */
namespace MAVRO.Track.Blocks;

public enum SideType { Left, Right }
