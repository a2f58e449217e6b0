using MAVRO.Base.Chance;
using MAVRO.Base.Pools;
using MAVRO.Track.Chunks;
using MAVRO.Track.Entities;

namespace MAVRO.Track.Routes;

/// <summary>What everybody who lays the track shares.</summary>
public sealed class RouteContext
{
    public ChunkBuilder ChunkBuilder { get; set; } = null!;

    /// <summary>Decides everything about a route, so that the same seed gives the same route. None before the system is set up.</summary>
    public MavroRandom? Random { get; set; }
    public RouteConfig? RouteConfig { get; set; }
    public EntityManager EntityManager { get; set; } = null!;
    public InstancePool BlockPool { get; set; } = null!;
    public InstancePool ChunkPool { get; set; } = null!;
}
