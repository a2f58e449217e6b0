namespace MAVRO.Track.Chunks;

/// <summary>A stretch of track.</summary>
public class Chunk : Component;
