/*
 * Names the kinds of flight, with None as the default value.
 */
namespace MAVRO.Track.Routes;

public enum FlightMode { None, Jetpack, Headstart }
