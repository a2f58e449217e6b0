using MAVRO.Base.Configuration;

namespace MAVRO.Track.Themes;

[Settings("theme_settings")]
public sealed class ThemeSettings
{
    public string CityOverrideID = "";

    /// <summary>The city that ships with the game.</summary>
    public string BuiltInCityID = "Galewick";
}
