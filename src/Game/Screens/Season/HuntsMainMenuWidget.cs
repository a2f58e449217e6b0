using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Notices.Badges;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Season;

/// <summary>Home's way to season, word and day: it shows how far the season is, and between two seasons the word.</summary>
public sealed class HuntsMainMenuWidget : Component
{
    [Authored] private SceneObject _seasonHuntRoot, _wordHuntRoot;
    [Authored] private SeasonHuntProgressWidget _progressWidget;
    [Authored] private RichTextLocalized? _seasonName;
    [Authored] private MAVROButton[] _buttons = [];

    /// <summary>The page of the day.</summary>
    [Authored] private int _todayIndex = 2;

    public void RefreshSeasonHunt()
    {
        var season = AppManagers.SeasonHunt.CurrentSeasonHunt?.Data;
        (_seasonHuntRoot.Active, _wordHuntRoot.Active) = (season != null, season == null);
        if (season == null) return;
        _progressWidget.ShowProgress();
        if (season.ThemeId is { } theme) _seasonName.OrNull()?.SetText(() => AppManagers.Localization.GetString(SeasonHuntTopBanner.SeasonNames + theme));
    }

    protected override void OnStarted()
    {
        foreach (var button in _buttons) button.OnClick.Add(Open);
        Listen(AppManagers.SeasonHunt.OnSeasonHuntRefreshed, RefreshSeasonHunt);
        RefreshSeasonHunt();
    }

    /// <summary>Where only the day has something new, its page.</summary>
    private void Open()
    {
        var news = AppManagers.InGameNotifications;
        var isToday = news.IsNotificationActive(InGameNotificationsHelper.NewDailyEventNotification, includeSeen: false)
            && !news.IsNotificationActive(InGameNotificationsHelper.CategorySeasonHunt, includeSeen: false);
        UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiSeasonHuntView, isToday ? new TabbedSliceStateInfo { SelectedIndex = _todayIndex } : null);
    }
}
