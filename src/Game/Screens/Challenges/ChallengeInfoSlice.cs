/*
 * Fills a popup from the ChallengeStateInfo in the navigation context, in one pass through
 * PrepareShow. Whether the info names a target city decides the picture and the headline. The
 * participation data and the two challenge kinds each switch a further section on or off.
 */
using MAVRO.App;
using MAVRO.Challenges.Data;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Track.Themes;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.Challenges;

/// <summary>A popup about a line: where it leads, whether that takes a ticket, and whether coins count, too.</summary>
public sealed class ChallengeInfoSlice : Slice
{
    private const string CityHeader = "header_03", AboutTicketKey = "ui.challengeCity.about02";

    [Authored] private RichTextLocalized _headerText, _currencyAccessText;
    [Authored] private SceneObject _defaultTopImageRoot, _cityTopImageRoot, _currencyAccessRoot, _coinChallengeRoot;
    [Authored] private ImageLoader _imageLoader;

    public override void PrepareShow()
    {
        base.PrepareShow();
        // Without an info a blank one stands in: no city, no participation data and the kind
        // Daily, so the default picture shows and both extra sections stay hidden.
        var info = NavigationContext!.TryGet<ChallengeStateInfo>(out var given) ? given : new();
        var (hasCity, city) = (!string.IsNullOrEmpty(info.TargetCity), ThemeSystem.Instance.GetCityId(info.TargetCity));
        (_defaultTopImageRoot.Active, _cityTopImageRoot.Active) = (!hasCity, hasCity);
        if (hasCity) _imageLoader.Request("pictures/icons/" + ThemeSystem.Instance.GetCityIconId(city));
        // The city text carries a bare {0} that is filled in by hand. Without a city the key is
        // built from the ID: "abc" gives "ui.abc.header_01".
        _headerText.SetText(() => hasCity
            ? LocalizationHelper.GetGenericChallengeText(CityHeader).Replace("{0}", LocalizationHelper.GetCityName(city))
            : AppManagers.Localization.GetString($"ui.{info.ChallengeID}.header_01"));
        // The pattern also fails on null, so a challenge without participation data hides the
        // section just like one with free access.
        _currencyAccessRoot.Active = info.ParticipationData is { IsFreeAccess: false };
        _currencyAccessText.SetText(() => AppManagers.Localization.FormatString(AboutTicketKey, LocalizationHelper.GetCityName(city)));
        _coinChallengeRoot.Active = info.ChallengeKind == ChallengeKind.Meter || info.RelatedChallengeKind == ChallengeKind.Meter;
    }
}
