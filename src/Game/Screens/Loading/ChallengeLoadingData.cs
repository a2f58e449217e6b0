/*
 * Tells the loading screen what to show on the way to a challenge: picture, city, colours and bar
 * text. The challenge's UI data is looked up once, at construction, and may be null; the colour
 * schema is then null too and the text takes the general wording.
 */
using MAVRO.App;
using MAVRO.Challenges.Data;
using MAVRO.Content.Localization;
using MAVRO.Screens.Challenges;
using MAVRO.Track.Themes;

namespace MAVRO.Screens.Loading;

/// <summary>On the way to a challenge: where it is played, and a word about it.</summary>
public sealed class ChallengeLoadingData(ChallengeInstanceData challenge) : LoadingScreenData
{
    private const string LoadingKey = "ui.common.loading", TravelingKey = "ui.loading.travelingTo";

    private readonly ChallengeUIData? _uiData = AppManagers.Challenges.GetChallengeUIData(challenge.ChallengeID);

    public override string GetImageAssetId => ChallengeUIHelper.GetLoadingScreenIconId(challenge);
    public override string CityId => ThemeSystem.Instance.GetCityId(challenge.TargetCity);
    public override string? BackgroundColorSchema => _uiData?.LoadingColorSchema;

    public override string GetLoadingBarText()
    {
        // Missing or empty keys give "", which fails the length test and leads on to the city
        // check below.
        if (GetRandomLocalizationKey(_uiData?.TravelingToKeys, "") is { Length: > 0 } key) return AppManagers.Localization.GetString(key);
        return ThemeSystem.Instance.IsInCity(challenge.TargetCity)
            ? AppManagers.Localization.GetString(LoadingKey)
            : AppManagers.Localization.FormatString(TravelingKey, LocalizationHelper.GetCityName(ThemeSystem.Instance.GetCityId(challenge.TargetCity)));
    }
}
