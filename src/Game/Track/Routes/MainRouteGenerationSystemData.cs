/*
 * Holds the authored distances for MainRouteGenerationSystem; by default the first chunk lies 180
 * behind the world's zero point.
 */
namespace MAVRO.Track.Routes;

public sealed class MainRouteGenerationSystemData : Component
{
    /// <summary>Where the first chunk lies.</summary>
    [Authored] public Vector3 Origin { get; private set; } = new(0, 0, -180);
    [Authored] public Vector3 StartPos { get; private set; }
    [Authored] public float WorldResetDistance { get; private set; } = 50000;
}
