using MAVRO.App.Scenes;
using MAVRO.Track.Routes;

namespace MAVRO.Track.Themes;

/// <summary>Which city to load, and which ones to take if it can't be had.</summary>
public sealed class ThemeLoadedInfo : DefaultSceneInfo
{
    public string TargetCityId { get; init; } = "";
    public string? FeaturedCityId { get; init; }
    public string? BuiltInCityId { get; init; }
    public string RouteConfig { get; init; } = RouteSystem.DefaultRoute;
    public string? FallbackRouteConfig { get; init; }

    public static ThemeLoadedInfo FromSimple(string cityId) => new() { TargetCityId = cityId };
}
