using System.Globalization;
using MAVRO.App;
using MAVRO.Challenges.Data;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.Challenges;

/// <summary>A letter: what a line is, what it costs, and that coins count, too.</summary>
public sealed class ChallengeInfoSlice : Slice
{
    private const string CityIconFormat = "pictures/icons/icon_city_{0}_01", AccessKey = "ui.challengeCity.about02";

    [Authored] private RichTextLocalized _headerText, _currencyAccessText;
    [Authored] private SceneObject _defaultTopImageRoot, _cityTopImageRoot, _currencyAccessRoot, _coinChallengeRoot;
    [Authored] private ImageLoader _imageLoader;

    public override void PrepareShow()
    {
        base.PrepareShow();
        var info = NavigationContext!.TryGet<ChallengeStateInfo>(out var given) ? given : new();
        var (city, isFree) = (info.TargetCity, info.ParticipationData is null or { IsFreeAccess: true });
        (_defaultTopImageRoot.Active, _cityTopImageRoot.Active) = (string.IsNullOrEmpty(city), !string.IsNullOrEmpty(city));
        if (string.IsNullOrEmpty(city)) _headerText.SetText(() => AppManagers.Localization.GetString($"ui.{info.ChallengeID}.header_01"));
        else
        {
            _imageLoader.Request(string.Format(CultureInfo.InvariantCulture, CityIconFormat, city));
            _headerText.SetText(() => LocalizationHelper.GetGenericChallengeText("header_03").Replace("{0}", LocalizationHelper.GetCityName(city)));
        }
        _currencyAccessRoot.Active = !isFree;
        if (!isFree) _currencyAccessText.SetText(() => AppManagers.Localization.FormatString(AccessKey, LocalizationHelper.GetCityName(city ?? "")));
        _coinChallengeRoot.Active = info.ChallengeKind == ChallengeKind.Meter || info.RelatedChallengeKind == ChallengeKind.Meter;
    }
}
