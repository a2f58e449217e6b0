using MAVRO.Events;
using MAVRO.Screens.Rankings;
using MAVRO.UI.Controls;
using MAVRO.UI.Tabs;

namespace MAVRO.Screens.RoofRace;

/// <summary>The race over the roofs: against a whole country, or against friends.</summary>
public sealed class TopRunAndLeaderboardsSlice : TabbedSlice
{
    [Authored] private TopRunPanel _topRunPanel;
    [Authored] private LeaderboardsPanel _leaderboardsPanel;
    [Authored] private MAVROButton _run, _info;
    [Authored] private Transform _infoTooltipAnchor, _tooltipContainer;

    public override void PrepareShow()
    {
        base.PrepareShow();
        _run.OnClick += StartRun;
        _info.OnClick += ShowInfo;
    }

    public override void UpdateContext()
    {
        base.UpdateContext();
        _topRunPanel.RefreshFacebookWidget();
        _topRunPanel.UpdateWhenEnabled();
        _leaderboardsPanel.RefreshFacebookWidget();
        _leaderboardsPanel.UpdateWhenEnabled();
    }

    private static void StartRun() => EventProvider.State_PlayerStartedRun.DispatchEvent();

    private void ShowInfo()
    {
        if (CurrentTab == _topRunPanel) _topRunPanel.ShowTopRunInfoTooltip();
        else _leaderboardsPanel.ShowInfoTooltip(_infoTooltipAnchor, _tooltipContainer);
    }
}
