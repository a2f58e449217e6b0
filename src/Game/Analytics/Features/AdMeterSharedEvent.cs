using MAVRO.Analytics.Validation;
using MAVRO.Track.Themes;

namespace MAVRO.Analytics.Features;

/// <summary>So many adverts have been watched that there is something for it, or that was taken.</summary>
public sealed class AdMeterSharedEvent(string name) : SharedFeatureBaseEvent(name)
{
    public const string AdMeterFeatureID = "ad_meter";

    public static SharedFeatureBaseEvent AsUnlock(string meterId) => new AdMeterSharedEvent(NameUnlocked).Describe(meterId);
    public static SharedFeatureBaseEvent AsClaim(string meterId) => new AdMeterSharedEvent(NameClaimed).Describe(meterId);

    public override AnalyticsDataEventValidator GetValidator() => AddDefaultParametersValidators(new());

    private SharedFeatureBaseEvent Describe(string meterId) => WithDefaultParameters(AdMeterFeatureID, meterId, ThemeSystem.Instance.GetFeaturedOrBuiltInCityID());
}
