/*
 * Shows the country, the week and a countdown for one group. SetHeaderInfo stores the group and
 * forgets the last shown time, then OnUpdate asks GetTimeLeftText in each frame and sets the label
 * only when the wording changes. TopRunPanel calls SetHeaderInfo, and HideTimeInfo when it has
 * nothing to show.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.Base.Geometry;
using MAVRO.Challenges.TopRun;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.RoofRace;

/// <summary>For which country one races, in which week, and how long that still lasts.</summary>
public sealed class TopRunHeader : Component
{
    public const string WeekKey = "ui.toprun.week", TimeLeftKey = "ui.toprun.timeLeft", DaysKey = "ui.time.dayPlural";
    private const string WeekAndPlayersKey = "ui.toprun.weekAndPlayers";

    [Authored] private RichTextLocalized _countryNameLabel, _weekLabel, _weekEndTime;
    [Authored] private SceneObject _weekBannerGroup;
    [Authored] private Color _daysLeftColor = Color.White;

    /// <summary>Shows the kite of the country.</summary>
    [Authored] private ImageLoader _loader;

    private TopRunGroup? _group;
    /// <summary>
    /// The time as last shown, cut to whole days, or rounded up to whole minutes below one day.
    /// Null makes the next call build the text anew.
    /// </summary>
    private TimeSpan? _lastTimeLeft;

    /// <param name="group">None: the country alone.</param>
    public void SetHeaderInfo(TopRunGroup? group)
    {
        var country = group?.tournamentId ?? AppManagers.TopRun.CurrentCountry;
        _loader.Request(CountryPicture.NameOf(country), null);
        _countryNameLabel.SetText(() => LocalizationHelper.GetCountryName(country));
        // Week and time stay as they were; the panel calls HideTimeInfo after passing null.
        if (group == null) return;
        (_group, _lastTimeLeft) = (group, null);
        _weekBannerGroup.Active = !group.HasExpired;
        _weekLabel.SetText(() => group.players.Count > 1
            ? AppManagers.Localization.FormatString(WeekAndPlayersKey, group.week, group.players.Count)
            : AppManagers.Localization.FormatString(WeekKey, group.week));
        UpdateTime();
    }

    public void HideTimeInfo() => _weekBannerGroup.Active = false;

    /// <returns>Whether the text is another one than before.</returns>
    public bool GetTimeLeftText(TimeSpan timeLeft, out string text)
    {
        text = "";
        // Asking changes _lastTimeLeft, so a second call with the same time returns false, and the
        // text is then not to be used.
        if (timeLeft.TotalDays < 1)
        {
            // Rounded up, so 61 seconds count as 2 minutes; a time already past counts as 0.
            var minutes = TimeSpan.FromMinutes(Math.Max(0, Math.Ceiling(timeLeft.TotalMinutes)));
            if (!UIHelper.TryFormatTime(_lastTimeLeft ?? TimeSpan.MinValue, minutes, out text)) return false;
            (_lastTimeLeft, text) = (minutes, text.TrimEnd());
            return true;
        }
        // Only the day number counts: from 2 days 5 hours to 2 days 4 hours nothing changes, at 1
        // day 23 hours a new text is made.
        if (_lastTimeLeft?.Days == timeLeft.Days) return false;
        _lastTimeLeft = TimeSpan.FromDays(timeLeft.Days);
        var (color, days) = (ColorHelper.ConvertToHTMLColor(_daysLeftColor)[..6], AppManagers.Localization.GetPluralForm(DaysKey, timeLeft.Days));
        text = string.Format(CultureInfo.InvariantCulture, "<color=#{0}>{1}</color> {2}", color, timeLeft.Days, days);
        return true;
    }

    protected override void OnCreated() => Listen(AppManagers.Localization.OnLocalizationLoaded, ForgetTime);
    protected override void OnUpdate() => UpdateTime();

    /// <summary>
    /// The day word is translated into a finished string, so a newly loaded language needs it built
    /// again.
    /// </summary>
    private void ForgetTime() => _lastTimeLeft = null;

    private void UpdateTime()
    {
        if (_group != null && GetTimeLeftText(_group.TimeLeft, out var text)) ShowTime(text);
    }

    /// <summary>A method of its own: what holds the text would be made in every frame.</summary>
    private void ShowTime(string text) => _weekEndTime.SetText(() => AppManagers.Localization.FormatString(TimeLeftKey, text));
}
