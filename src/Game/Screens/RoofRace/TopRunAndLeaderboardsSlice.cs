/*
 * Joins the country race and the friends' leaderboards in one tabbed screen, with shared buttons
 * for starting a run and for the info. PrepareShow hooks up the buttons, and UpdateContext passes
 * its update on to both panels, whichever tab is open. RefreshNews draws the friends' badge from
 * LeaderboardsManager.ReadyFriends on showing, on a tab change, on an update and when coins are
 * collected from a friend.
 */
using MAVRO.Accounts.Leaderboards;
using MAVRO.App;
using MAVRO.Engine.Text;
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

    /// <summary>Only for whoever wants friends in the race.</summary>
    [Authored] private SceneObject _friendsTab;

    /// <summary>How many friends have something to give.</summary>
    [Authored] private SceneObject _friendsNews;
    [Authored] private Label _friendsNewsText;

    public override void PrepareShow()
    {
        base.PrepareShow();
        _friendsTab.Active = AppManagers.Profiles.Current.Settings.TopRunFriendsVisible;
        _run.OnClick.Add(StartRun);
        _info.OnClick.Add(ShowInfo);
        // Collecting changes the news while the screen is up. The event's own value is ignored, as
        // RefreshNews reads the count afresh.
        ListenWhileShown(AppManagers.Leaderboards.CollectedCoinsFromFriend, _ => RefreshNews());
        RefreshNews();
    }

    public override void HandleTabSelected(int index)
    {
        base.HandleTabSelected(index);
        RefreshNews();
    }

    public override void UpdateContext()
    {
        base.UpdateContext();
        _topRunPanel.RefreshFacebookWidget();
        _topRunPanel.UpdateWhenEnabled();
        _leaderboardsPanel.RefreshFacebookWidget();
        _leaderboardsPanel.UpdateWhenEnabled();
        RefreshNews();
    }

    /// <summary>
    /// Only announces the run; what follows is up to whoever listens to the event.
    /// </summary>
    private static void StartRun() => EventProvider.State_PlayerStartedRun.DispatchEvent();

    private void RefreshNews()
    {
        // At 0 the badge is hidden, though its text is still written.
        _friendsNews.Active = LeaderboardsManager.ReadyFriends > 0;
        _friendsNewsText.Text = $"{LeaderboardsManager.ReadyFriends}";
    }

    private void ShowInfo()
    {
        // Any tab but the race ends up with the leaderboards, whose tooltip has to be told where
        // to appear.
        if (CurrentTab == _topRunPanel) _topRunPanel.ShowTopRunInfoTooltip();
        else _leaderboardsPanel.ShowInfoTooltip(_infoTooltipAnchor, _tooltipContainer);
    }
}
