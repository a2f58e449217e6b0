/*
 * Fills a recycled scroll list with the player and friends in sorted order, and keeps it fresh.
 * Opening the page shows what is already known, then Fetch asks for newer data and comes back
 * through UpdateWhenEnabled. The panel is itself the provider of the list: the count, the
 * templates and the contents of the rows come from _leaderboards, whose index is also the row
 * number.
 */
using MAVRO.Accounts.Friends;
using MAVRO.Accounts.Leaderboards;
using MAVRO.App;
using MAVRO.Base.Work;
using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Layout;
using MAVRO.Screens.Accounts;
using MAVRO.UI.Common;
using MAVRO.UI.Tabs;
using MAVRO.UI.Tooltips;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Rankings;

/// <summary>The best runs of friends. It opens where the player stands.</summary>
public sealed class LeaderboardsPanel : TabbedPanel, IRecycleScrollingProvider
{
    private const string RuleTitleKey = "ui.endRun.friends", RuleKey = "ui.friends.rule";

    [Authored] private UIRecycleScrolling _recycleScrolling;
    [Authored] private LeaderboardsScoreWidget _leaderboardsWidget;

    /// <summary>For the one who plays here, where it looks different.</summary>
    [Authored] private LeaderboardsScoreWidget? _meScoreWidget;
    [Authored] private Transform _leaderboardsRoot;
    [Authored] private ScrollListSnapping _scrollListSnapping;

    /// <summary>To connect, with something for it and without.</summary>
    [Authored] private ConnectFacebookWidget? _facebookWidget, _facebookWidgetNoReward;

    private List<LeaderboardMetaPlayer> _leaderboards = [];
    /// <summary>
    /// Starts true so that the first opening loads the list. UpdateLeaderboards clears it, and an
    /// update asked for while the page is hidden sets it again.
    /// </summary>
    private bool _updateDataOnEnable = true;

    /// <summary>Now, or when the page is opened.</summary>
    public void UpdateWhenEnabled()
    {
        if (SceneObject.ActiveInHierarchy) UpdateLeaderboards();
        else _updateDataOnEnable = true;
    }

    public void RefreshFacebookWidget() => ConnectFacebookWidget.RefreshOneOf(_facebookWidget, _facebookWidgetNoReward);

    public void UpdateLeaderboards()
    {
        // Taken before the list is replaced, to tell below whether its length has changed.
        var before = _leaderboards.Count;
        (_updateDataOnEnable, _leaderboards) = (false, AppManagers.Leaderboards.GetLeaderboardsPlayers(sorted: true));
        _recycleScrolling.SetProvider(this);
        _recycleScrolling.NotifyNewData(markDirty: true);
        // With the same number of rows the player keeps the place scrolled to. The first load goes
        // from 0 to, say, 8 and scrolls; a refresh that brings 8 again does not, but one with 9
        // does.
        if (_leaderboards.Count == before) return;
        // The rows need their positions before the list can scroll to one of them, so layout
        // cannot wait for its usual turn.
        LayoutPass.RunNow(_recycleScrolling.SceneObject);
        var myIndex = _leaderboards.FindIndex(player => player.IsMe);
        if (_recycleScrolling.RecycleScrollingSlots[myIndex]?.Transform is Rect me) _scrollListSnapping.ScrollToElement(me, 0);
    }

    /// <summary>What the runs of friends are good for.</summary>
    public void ShowInfoTooltip(Transform anchor, Transform container)
    {
        var rule = new TooltipLocalesRaw(RuleKey, [LeaderboardsManager.FriendRunsNeeded]);
        var data = GenericDoubleTooltip.CreateData(new TooltipLocalesRaw(RuleTitleKey), rule, TooltipArrowAnchor.TopLeft);
        AppManagers.Tooltips.ForceShowTooltip(TooltipIdentifier.GenericDouble, anchor, container, data);
    }

    public int GetNumberOfChildren(UIRecycleScrolling list) => _leaderboards.Count;
    public Transform? GetElementParent(UIRecycleScrolling list, int index) => _leaderboardsRoot;
    public UIRecycleScrollingElement GetElementTemplate(UIRecycleScrolling list, int index) => _leaderboards[index].IsMe && _meScoreWidget.IsAlive() ? _meScoreWidget : _leaderboardsWidget;
    /// <summary>
    /// The cast holds because both templates handed out above are LeaderboardsScoreWidgets.
    /// </summary>
    public void BuildElement(UIRecycleScrollingElement element, int index) => ((LeaderboardsScoreWidget)element).BuildWidget(_leaderboards[index], index);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        RefreshFacebookWidget();
        if (_updateDataOnEnable) UpdateLeaderboards();
        else _recycleScrolling.RefreshElements();
        // Not awaited: the page stands with the known data while this runs.
        Fetch().LetGo();
    }

    private async Task Fetch()
    {
        // With no friends known yet, they are fetched first; otherwise only the scores are
        // refreshed.
        if (AppManagers.Friends.GetFriendsForLeaderboards().Count == 0) await AppManagers.Friends.FetchAndCacheFriendsAsync();
        else await AppManagers.Leaderboards.RefreshLeaderboards();
        // The panel may be destroyed or hidden by the time the answer comes. Destroyed, it is left
        // alone; hidden, it reloads at the next opening.
        if (this.IsAlive()) UpdateWhenEnabled();
    }
}
