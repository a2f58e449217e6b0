using MAVRO.App;

namespace MAVRO.Screens.RoofRace;

/// <summary>Finds the picture of a country: a kite in two colours.</summary>
public static class CountryPicture
{
    private const string Folder = "pictures/ui/races/countries/";

    /// <summary>The asset. None for a country that nobody races for, whoever names it.</summary>
    public static string? NameOf(string? country) => Array.Exists(AppManagers.TopRun.TopRunData.Countries, known => known == country) ? Folder + country : null;
}
