using MAVRO.App;
using MAVRO.Challenges.Data;
using MAVRO.Content.Localization;
using MAVRO.Track.Themes;

namespace MAVRO.Screens.Challenges;

/// <summary>The names and pictures of a challenge, or what stands in for them.</summary>
public static class ChallengeUIHelper
{
    private const string FallbackTitleKey = "ui.dailyChallenge.header_01";

    private static LocalizationManager Texts => AppManagers.Localization;

    public static string GetChallengeTitle(ChallengeInstanceData challenge) => GetChallengeTitle(GetData(challenge), challenge.TargetCity, popup: false);
    public static string GetChallengeTitlePopup(ChallengeInstanceData challenge) => GetChallengeTitle(GetData(challenge), challenge.TargetCity, popup: true);
    public static string GetChallengeTitle(ChallengeData challenge) => GetChallengeTitle(challenge.UI, challenge.TargetCity, popup: false);

    public static string GetChallengeTitle(ChallengeUIData? ui, string? targetCity, bool popup)
    {
        if ((popup ? ui?.PopupTitleKey : ui?.HeaderTitleKey) is { Length: > 0 } key) return Texts.GetString(key);
        return targetCity is not null and not ChallengeInstanceData.DefaultCity ? LocalizationHelper.GetCityName(targetCity) : Texts.GetString(FallbackTitleKey);
    }

    public static string GetChallengeTabTitle(ChallengeInstanceData challenge) => GetData(challenge)?.TabTitleKey is { Length: > 0 } key ? Texts.GetString(key) : GetChallengeTitle(challenge);

    /// <summary>An entry may have words of its own.</summary>
    public static string GetChallengeSubTitle(ChallengeInstanceData challenge)
    {
        if (GetData(challenge)?.HeaderSubTitleKey is { Length: > 0 } key) return Texts.GetString(LocalizationHelper.GetChallengeKey(challenge.CurrentSetEntryID ?? "", key));
        return LocalizationHelper.GetCityName(ThemeSystem.Instance.GetCityId(challenge.TargetCity));
    }

    public static string GetHeaderIconId(ChallengeInstanceData challenge) => GetIconId(challenge);
    public static string GetEventWidgetIconId(ChallengeInstanceData challenge) => GetIconId(challenge, GetData(challenge)?.EventWidgetSprite);
    public static string GetPopupIconId(ChallengeInstanceData challenge) => GetIconId(challenge, GetData(challenge)?.PopupSprite);
    public static string GetLoadingScreenIconId(ChallengeInstanceData challenge) => GetIconId(challenge, GetData(challenge)?.LoadingScreenSprite);

    private static ChallengeUIData? GetData(ChallengeInstanceData challenge) => AppManagers.Challenges.GetChallengeUIData(challenge.ChallengeID);

    private static string GetIconId(ChallengeInstanceData challenge, string? own = null) =>
        !string.IsNullOrEmpty(own) ? own : GetData(challenge)?.HeaderSprite is { Length: > 0 } header ? header : $"pictures/scenes/{ThemeSystem.Instance.GetCityId(challenge.TargetCity).ToLowerInvariant()}";
}
