using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Track.Themes;

namespace MAVRO.Screens.Loading;

/// <summary>What the loading screen shows.</summary>
public abstract class LoadingScreenData
{
    /// <summary>The picture on it. Empty for none.</summary>
    public virtual string GetImageAssetId => "";

    /// <summary>Where the journey goes: its postcard stands in the place of the picture.</summary>
    public virtual string? CityId => null;
    /// <summary>None: the colours stay.</summary>
    public abstract string? BackgroundColorSchema { get; }
    public abstract string GetLoadingBarText();

    protected static string GetRandomLocalizationKey(IReadOnlyList<string>? keys, string fallback) => keys is { Count: > 0 } ? keys[Random.Shared.Next(keys.Count)] : fallback;
    protected static string GetRandomLocalization(IReadOnlyList<string>? keys, string fallback) => AppManagers.Localization.GetString(GetRandomLocalizationKey(keys, fallback));
}

/// <summary>On the way home, or to the city named.</summary>
public sealed class DefaultLoadingData(string schema = DefaultLoadingData.DefaultColor, string? cityId = null) : LoadingScreenData
{
    public const string DefaultColor = "schema_blue_background";
    public const string ReturningKey = "ui.loading.returningTo", TravelingKey = "ui.loading.travelingTo";
    public const string ReturningImageId = "logo_vantor_zolters";

    public override string GetImageAssetId => ReturningImageId;
    public override string CityId => ThemeSystem.Instance.GetCityId(cityId);
    public override string BackgroundColorSchema => schema;

    public override string GetLoadingBarText()
    {
        var (city, home) = (ThemeSystem.Instance.GetCityId(cityId), ThemeSystem.Instance.GetFeaturedOrBuiltInCityID());
        return AppManagers.Localization.FormatString(city == home ? ReturningKey : TravelingKey, LocalizationHelper.GetCityName(city));
    }
}
