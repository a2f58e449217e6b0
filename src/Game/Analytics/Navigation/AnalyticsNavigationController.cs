using MAVRO.Analytics.Events;
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Base.Clocks;
using MAVRO.Base.Logging;
using MAVRO.Events;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Tabs;

namespace MAVRO.Analytics.Navigation;

/// <summary>Tells which screen the player comes to, and how long they stayed on the one before. Time on screens that are not worth reporting counts for none.</summary>
public sealed class AnalyticsNavigationController : Component
{
    private readonly ScreenShownEvent _screenShownEvent = new();

    [Authored] private string[] _trackedViewsId = [];
    [Authored] private TabNavigation[] _trackedTabNavigations = [];
    [Authored] private bool _debug;

    private TabNavigation _current = new();
    private bool _timerActive;
    private float _timeInCurrentView;

    /// <summary>The game data may switch it on and off at any time.</summary>
    public static bool ShouldReportEvent => GameDataManager.Instance.General is { TrackScreenShownEvent: true };

    /// <summary>Arriving there is reported, or turning to one of its tabs is.</summary>
    public bool IsTracked(string viewId) => _trackedViewsId.Contains(viewId) || HasTrackedTabs(viewId);

    public void HandleNavigatedToView(NavigationContext context)
    {
        if (_debug) EngineLog.Info("HandleNavigatedToView " + context.ViewConfigId);
        if (!ShouldReportEvent) return;
        if (_trackedViewsId.Contains(context.ViewConfigId)) TrackView(context, "");
        else if (!HasTrackedTabs(context.ViewConfigId)) _timerActive = false;
    }

    public void HandleNavigationToTab(TabNavigation tab)
    {
        if (_debug) EngineLog.Info($"HandleNaviationToTab. View: {tab.ViewConfigId} Tab: {tab.Name}");
        if (!ShouldReportEvent) return;
        if (IsTabNavigationTracked(tab)) TrackView(new(tab.ViewConfigId ?? ""), tab.Name ?? "");
        else _timerActive = false;
    }

    protected override void OnStarted()
    {
        if (UIManager.Instance is { } ui) Listen(ui.NavigationManager.OnNavigationDone, HandleNavigatedToView);
        Listen(EventProvider.Ui_ChannelTabNavigation, HandleNavigationToTab);
    }

    protected override void OnUpdate()
    {
        if (_timerActive) _timeInCurrentView += VantorTime.unscaledDeltaTime;
    }

    /// <summary>Coming back to where one was tells nothing new, and the time there goes on.</summary>
    private void TrackView(NavigationContext context, string tabName)
    {
        _timerActive = true;
        var next = new TabNavigation { ViewConfigId = context.ViewConfigId, Name = tabName };
        if (next == _current) return;
        var milliseconds = (long)Math.Round(_timeInCurrentView * 1000d);
        AppManagers.Analytics.LogEvent(_screenShownEvent.Configure(GetViewName(next), milliseconds, GetNextViewData(context), GetViewName(_current)));
        (_current, _timeInCurrentView) = (next, 0);
    }

    private bool HasTrackedTabs(string viewId) => Array.Exists(_trackedTabNavigations, tab => tab.ViewConfigId == viewId);
    private bool IsTabNavigationTracked(TabNavigation tab) => _trackedTabNavigations.Contains(tab);
    private static string? GetNextViewData(NavigationContext context) => context.TryGet<AnalyticsStateInfo>(out var info) ? info.TrackingData : null;
    private static string GetViewName(TabNavigation place) => string.IsNullOrEmpty(place.Name) ? place.ViewConfigId ?? "" : $"{place.ViewConfigId}.{place.Name}";
}
