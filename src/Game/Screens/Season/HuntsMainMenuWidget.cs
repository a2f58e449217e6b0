using MAVRO.App;
using MAVRO.Content.Localization;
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

    public void RefreshSeasonHunt()
    {
        var season = AppManagers.SeasonHunt.CurrentSeasonHunt?.Data;
        (_seasonHuntRoot.Active, _wordHuntRoot.Active) = (season != null, season == null);
        if (season == null) return;
        _progressWidget.ShowProgress();
        if (season.ThemeId is { } theme) _seasonName?.SetText(() => AppManagers.Localization.GetString(SeasonHuntTopBanner.SeasonNames + theme));
    }

    protected override void OnStarted()
    {
        foreach (var button in _buttons) button.OnClick += Open;
        Listen(AppManagers.SeasonHunt.OnSeasonHuntRefreshed, RefreshSeasonHunt);
        RefreshSeasonHunt();
    }

    private static void Open() => UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiSeasonHuntView, null);
}
