/*
 * Fills the head of the season screen from one SeasonHunt: end time, city, theme name, progress
 * and colours. SetData keeps the season before it calls ShowCity, which reads it back from the
 * field. Refresh and ShowExpired take no season: both have the progress widget draw itself again,
 * and ShowExpired also puts the expired mark in place of the running timer.
 */
using MAVRO.App;
using MAVRO.Challenges.Cities;
using MAVRO.Content.Localization;
using MAVRO.LiveEvents.SeasonHunt;
using MAVRO.UI.Schemas;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Season;

/// <summary>The season at a glance: where it takes place, how long it lasts, how far the player is.</summary>
public sealed class SeasonHuntTopBanner : Component
{
    internal const string SeasonNames = "ui.seasons.";

    private const string TimeTextColor = "#FFFFFF";

    [Authored] private RichTextLocalized? _seasonName;
    [Authored] private SceneObject _cityTextRoot;
    [Authored] private RichTextLocalized _cityText;
    [Authored] private UITimeIndicator _seasonTime;
    [Authored] private SceneObject? _expiredTimerRoot;
    [Authored] private SeasonHuntProgressWidget _progressWidget;
    [Authored] private SeasonHuntColorReceiver[] _colorReceivers = [];

    private SeasonHunt? _season;

    public SeasonHuntProgressWidget ProgressWidget => _progressWidget;
    public static CitiesManager CityController => AppManagers.Cities;

    public void SetData(SeasonHunt season)
    {
        _season = season;
        _seasonTime.SetTargetTime(season.TimeSlot.EndTime);
        ShowCity();
        // The theme id is the tail of the text key. Without data or a theme the name stays as it
        // was.
        if (season.Data?.ThemeId is { } theme) _seasonName.OrNull()?.SetText(() => AppManagers.Localization.GetString(SeasonNames + theme));
        _progressWidget.ShowProgress();
        foreach (var receiver in _colorReceivers) receiver.ApplyColors(season.Data?.UIColors);
    }

    public void Refresh() => _progressWidget.ShowProgress();

    public void ShowExpired()
    {
        _seasonTime.SceneObject.Active = false;
        _expiredTimerRoot.OrNull()?.Active = true;
        _progressWidget.ShowProgress();
    }

    private void ShowCity()
    {
        // The season's data is part of the condition, so the lines after the return may use it
        // without asking again.
        _cityTextRoot.Active = CityController.FeaturedCity is { Length: > 0 } && _season?.Data != null;
        if (!_cityTextRoot.Active) return;
        _cityText.SetText(static () => LocalizationHelper.GetCityName(CityController.FeaturedCity!));
        // Needs at least one colour: the first is the background, further ones are ignored here.
        if (_season!.Data!.UIColors is [var background, ..]) _seasonTime.SetColor(background, TimeTextColor);
    }
}
