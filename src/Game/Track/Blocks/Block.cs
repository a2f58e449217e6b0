namespace MAVRO.Track.Blocks;

/// <summary>A building block of the track, one that can be stood on and run into.</summary>
public class Block : Component;
