/*
 * Lays out the fixed daily prizes as a row of widgets and moves the film button along as each is
 * watched. SetupContent builds the row and starts both timers to the end of the day. A finished
 * film comes back through OnVideoWatched, which pays the prize and opens the next widget. When a
 * timer runs out the row is rebuilt, or, if a film is playing, _requestRefresh puts that off until
 * the film has been rewarded.
 */
using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Base.Ads;
using MAVRO.Economy.Rewards;
using MAVRO.UI.Slices;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Films;

/// <summary>The prizes of the day in a row, a film for each.</summary>
public sealed class DailyVideoPopup : Slice
{
    private const string NextInKey = "ui.dailyVideo.nextIn";

    /// <summary>A day ends a little later here, so that the new one has surely begun.</summary>
    private const int SpareSeconds = 5;

    [Authored] private DailyVideoWidget _widgetTemplate;
    [Authored] private SceneObject _contentRoot;
    [Authored] private UITimeUpdater _timer, _allSeenTimer;

    /// <summary>The popup with the prizes, and the one that says that there are no more.</summary>
    [Authored] private SceneObject _letter, _allSeen;

    private readonly List<DailyVideoWidget> _widgets = [];
    private IReadOnlyList<RewardItemData> _videoRewards = [];
    /// <summary>
    /// True when the day ended during a film; OnVideoWatched then pays the prize without counting
    /// it for the new day.
    /// </summary>
    private bool _requestRefresh;

    private static AdPlacementsManager Placements => AppManagers.AdPlacements;

    public override void PrepareShow()
    {
        base.PrepareShow();
        ListenWhileShown(_timer.OnTimeExpired, OnTimeExpired);
        ListenWhileShown(_allSeenTimer.OnTimeExpired, OnTimeExpired);
        SetupContent();
    }

    private void SetupContent()
    {
        var fixedCount = Placements.DailyVideoFixedPrizesCount;
        _videoRewards = Placements.GetPreloadedDailyVideoRewards();
        // Objects and list are emptied together, because an index must mean the same place in
        // _widgets and _videoRewards.
        _contentRoot.Clear();
        _widgets.Clear();
        // The smaller count wins, so a short list of preloaded prizes is not read past its end and
        // surplus prizes get no widget.
        for (var i = 0; i < Math.Min(fixedCount, _videoRewards.Count); i++)
        {
            var widget = _widgetTemplate.Copy(_contentRoot);
            widget.Initialize(_videoRewards[i], i, fixedCount, Placements.GetNextDailyVideoIndex, OnVideoWatched);
            _widgets.Add(widget);
        }
        (_letter.Active, _allSeen.Active) = (Placements.HasDailyVideoFixedPrizeLeft, !Placements.HasDailyVideoFixedPrizeLeft);
        // The end is the midnight after the last reset plus the spare seconds: a reset on the 3rd
        // at 14:30 gives the 4th at 00:00:05. Both timers share it and do not treat it as local
        // time.
        var end = AppManagers.Profiles.Current.AdPlacement.AdPlacementsDailyViews.LastCapReset.Date.AddDays(1).AddSeconds(SpareSeconds);
        _timer.Init(end, showBackground: true, NextInKey, updateTimer: true, usesLocalTime: false);
        _allSeenTimer.Init(end, showBackground: true, textKey: null, updateTimer: true, usesLocalTime: false);
    }

    private void OnVideoWatched(int index)
    {
        var prize = _videoRewards[index];
        if (_requestRefresh) Placements.AddRewardFromAd(prize); // of yesterday: today's row begins anew
        else Placements.HandleDailyVideoWatchedSuccessfully(prize);
        // The view comes after the payout, and a refresh after both, since the refresh replaces
        // _videoRewards and the widgets.
        SystemProvider.Instance.GetSystem<RewardViewSystem>()?.ShowRewardView(prize, RewardPlacement.Default);
        if (_requestRefresh) Refresh();
        else if (index + 1 < _widgets.Count) _widgets[index + 1].ShowWatchButton();
    }

    private void OnTimeExpired()
    {
        // Rebuilding now would clear away the widget whose button is waiting for the film's
        // result.
        if (AdManager.Instance.IsAdPlaying) _requestRefresh = true;
        else Refresh();
    }

    private void Refresh()
    {
        _requestRefresh = false;
        // The caps are reset before the row is built, because SetupContent reads the watched
        // count, the prizes and the last reset afresh.
        Placements.ResetAdPlacementsCap();
        SetupContent();
    }
}
