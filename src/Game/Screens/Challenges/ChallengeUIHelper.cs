/*
 * Turns a challenge into the titles, icons, colours and prize pictures that its screens and popups
 * show. Most methods look up the challenge's UI data by its ID and, where that data or a field in
 * it is missing or empty, fall back to the target city or to a general text. The class holds no
 * state of its own; texts, rewards and navigation come from the app's managers. Two methods go
 * further and queue a popup, one for the end of a challenge and one for its rules.
 */
using MAVRO.App;
using MAVRO.Challenges.Data;
using MAVRO.Content.Localization;
using MAVRO.Screens.ItemVisuals;
using MAVRO.Track.Themes;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Schemas;

namespace MAVRO.Screens.Challenges;

/// <summary>The names and pictures of a challenge, or what stands in for them.</summary>
public static class ChallengeUIHelper
{
    private const string FallbackTitleKey = "ui.dailyChallenge.header_01", StartedKey = "ui.challenge.startedTitle", ChallengeHowToPlayKey = "ui.event_info_popup.how_to_play",
        OverKey = "ui.errors.header_01", OverWithPrizesKey = "ui.challenge.overWithPrizes", WhyKey = "ui.challenge.noneText";

    private static LocalizationManager Texts => AppManagers.Localization;

    public static string GetChallengeTitle(ChallengeInstanceData challenge) => GetChallengeTitle(GetData(challenge), challenge.TargetCity);
    public static string GetChallengeTitle(ChallengeData challenge) => GetChallengeTitle(challenge.UI, challenge.TargetCity);

    /// <summary>For the popup that announces it.</summary>
    public static string GetChallengeTitlePopup(ChallengeInstanceData challenge)
    {
        // The length pattern treats missing data, a null key and an empty key alike: all three go
        // on to the general text with the city's name in it.
        if (GetData(challenge)?.PopupTitleKey is { Length: > 0 } key) return Texts.GetString(key);
        return Texts.FormatString(StartedKey, LocalizationHelper.GetCityName(ThemeSystem.Instance.GetCityId(challenge.TargetCity)));
    }

    /// <summary>
    /// Without a tab title of its own the tab takes the normal title, which has its own fallbacks.
    /// </summary>
    public static string GetChallengeTabTitle(ChallengeInstanceData challenge) => GetData(challenge)?.TabTitleKey is { Length: > 0 } key ? Texts.GetString(key) : GetChallengeTitle(challenge);

    /// <summary>An entry may have words of its own.</summary>
    public static string GetChallengeSubTitle(ChallengeInstanceData challenge)
    {
        // The key is first passed through GetChallengeKey with the current set entry, so entries
        // of one challenge can differ in words. A missing entry ID goes in as an empty string.
        if (GetData(challenge)?.HeaderSubTitleKey is { Length: > 0 } key) return Texts.GetString(LocalizationHelper.GetChallengeKey(challenge.CurrentSetEntryID ?? "", key));
        return LocalizationHelper.GetCityName(ThemeSystem.Instance.GetCityId(challenge.TargetCity));
    }

    public static string GetHeaderIconId(ChallengeInstanceData challenge) => GetIconId(challenge);
    /// <summary>
    /// This one and the two below name a sprite for their own place first; GetIconId falls back to
    /// the header's picture when it is missing.
    /// </summary>
    public static string GetEventWidgetIconId(ChallengeInstanceData challenge) => GetIconId(challenge, GetData(challenge)?.EventWidgetSprite);
    public static string GetPopupIconId(ChallengeInstanceData challenge) => GetIconId(challenge, GetData(challenge)?.PopupSprite);
    public static string GetLoadingScreenIconId(ChallengeInstanceData challenge) => GetIconId(challenge, GetData(challenge)?.LoadingScreenSprite);

    /// <summary>"28.7k / 60k": three digits of the score are enough.</summary>
    public static string GetProgressText(long score, int target)
    {
        // Grows tenfold until at most three digits stand before it; cutting the score to a
        // multiple of it drops the rest. For 28734 the quotients are 28734, 2873 and 287, so unit
        // ends at 100 and 287 * 100 gives 28700. Scores below 1000 keep unit 1 and stay exact. It
        // rounds down: 59999 becomes 59900, and a target of 60000 doesn't look reached too soon.
        var unit = 1;
        // The cap keeps the cast to int below from overflowing.
        for (score = Math.Min(score, int.MaxValue); score / unit >= 1000; unit *= 10) { }
        return $"{((int)score / unit * unit).ToShortenNumber()} / {target.ToShortenNumber()}";
    }

    /// <summary>In the colours of the challenge, if it has any.</summary>
    public static void Paint(UIElementColorReceiver? receiver, ChallengeInstanceData? challenge)
    {
        // Without a challenge or a schema the receiver keeps the colours it has.
        if (challenge != null && GetData(challenge)?.HeaderColorSchema is { Length: > 0 } schema) receiver.OrNull()?.ApplySchema(schema);
    }

    /// <summary>As many prizes as there is room for.</summary>
    public static void ShowPrizes(IReadOnlyList<ModularRewardWidget> widgets, List<RewardTierData> tiers)
    {
        // Rewards of all tiers form one list in tier order. What was actually claimed is
        // preferred, and only where there is no such record is the available reward shown.
        var rewards = tiers.SelectMany(tier => tier.Rewards)
            .Select(reward => AppManagers.Rewards.GetClaimedReward(reward, out _) ?? AppManagers.Rewards.GetAvailableReward(reward)).ToList();
        for (var i = 0; i < widgets.Count; i++)
        {
            // Widgets beyond the last reward are switched off, so ones left from an earlier call
            // don't linger. Rewards beyond the last widget aren't shown: with 4 widgets and 6
            // rewards the final two are left out.
            widgets[i].SceneObject.Active = i < rewards.Count;
            if (i < rewards.Count) widgets[i].SetData(rewards[i]);
        }
    }

    /// <param name="withoutPrizes">What is said where nothing waits to be collected.</param>
    public static string GetOverText(ChallengeInstanceData challenge, string withoutPrizes = OverKey) =>
        AppManagers.Challenges.GetUnclaimedTiers(challenge).Count is > 0 and var prizes ? Texts.FormatPlural(OverWithPrizesKey, prizes, prizes) : Texts.GetString(withoutPrizes);

    /// <summary>To somebody who is still there.</summary>
    public static void TellThatItIsOver(ChallengeInstanceData challenge, Action onRead) =>
        UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiDialogWindowPopupView, UIDialogWindowStateInfo.AsMessage(
            Texts.GetString(OverKey), GetOverText(challenge, WhyKey), UIDialogWindowHelper.DefaultOKText, showCornerButton: false, UIDialogWindowResult.Positive, _ => onRead()));

    /// <summary>The rules, as a popup.</summary>
    public static void ShowHowToPlay(ChallengeInstanceData challenge)
    {
        // Without UI data the popup still opens, with title and picture but no rows.
        var rows = GetData(challenge)?.InfoPopupItems ?? [];
        UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiInfoStandardPopupView, new InfoPopupStateInfo(new()
        {
            TitleTextKey = ChallengeHowToPlayKey,
            TitleImageId = GetHeaderIconId(challenge),
            IsTitleImagePhoto = true,
            Items = [.. rows.Select(row => new UI.Dialogs.InfoPopupItemData { TitleKey = row.TitleKey, TextKey = row.TextKey, Icon = row.Icon })],
        }));
    }

    /// <summary>
    /// Shared by both public overloads. The challenge's own title wins, then the name of the target
    /// city; a missing city or the default one leads to the general title.
    /// </summary>
    private static string GetChallengeTitle(ChallengeUIData? ui, string? targetCity)
    {
        if (ui?.HeaderTitleKey is { Length: > 0 } key) return Texts.GetString(key);
        return targetCity is not null and not ChallengeInstanceData.DefaultCity ? LocalizationHelper.GetCityName(targetCity) : Texts.GetString(FallbackTitleKey);
    }

    /// <summary>
    /// The result may be null, so callers have to read it with a fallback.
    /// </summary>
    private static ChallengeUIData? GetData(ChallengeInstanceData challenge) => AppManagers.Challenges.GetChallengeUIData(challenge.ChallengeID);

    /// <summary>
    /// Tries the sprite passed in, then the header sprite, then the scene picture of the target
    /// city. The city's ID is put in lower case for that path, independent of the device's
    /// language.
    /// </summary>
    private static string GetIconId(ChallengeInstanceData challenge, string? own = null)
    {
        if (!string.IsNullOrEmpty(own)) return own;
        if (GetData(challenge)?.HeaderSprite is { Length: > 0 } header) return header;
        return $"pictures/scenes/{ThemeSystem.Instance.GetCityId(challenge.TargetCity).ToLowerInvariant()}";
    }
}
