namespace MAVRO.Track.Routes;

/// <summary>Lays the track before the character.</summary>
public interface RouteGenerationSystem
{
    /// <summary>What places along the route are measured from. It moves with the world.</summary>
    Vector3 StartPos { get; }
}
