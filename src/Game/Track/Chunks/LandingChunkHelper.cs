using MAVRO.Events;
using MAVRO.Track.Routes;

namespace MAVRO.Track.Chunks;

/// <summary>Stands on a chunk to land on, and tells whoever flies where that has come to lie.</summary>
public sealed class LandingChunkHelper : Component
{
    [Authored] private Chunk _chunk;
    [Authored] private FlightMode _flightMode;

    protected override void OnCreated() => _chunk.OnPrepared += Announce;

    private void Announce(Chunk _) => EventProvider.Route_LandingPlaced.DispatchEvent(RouteLandingInfo.From(Transform.Position.Z, _flightMode));
}
