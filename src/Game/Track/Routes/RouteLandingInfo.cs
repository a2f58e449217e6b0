namespace MAVRO.Track.Routes;

/// <summary>Where a flight comes down.</summary>
/// <param name="Position">Along the route, from its start.</param>
public readonly record struct RouteLandingInfo(float Position, FlightMode Mode)
{
    public static RouteLandingInfo Jetpack(float position) => new(position, FlightMode.Jetpack);
    public static RouteLandingInfo Headstart(float position) => new(position, FlightMode.Headstart);
    public static RouteLandingInfo From(float position, FlightMode mode) => new(position, mode);
}
