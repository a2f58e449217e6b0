/*
 * Feeds a recycling list with the players that a subclass supplies. Opening the page draws what is
 * known if there is news, awaits Refresh and draws again. UpdateList takes the players from
 * GetPlayers, and the list control reads them back through the provider methods.
 */
using MAVRO.Accounts.Friends;
using MAVRO.Engine.UI.Controls;
using MAVRO.Engine.UI.Layout;
using MAVRO.UI.Common;
using MAVRO.UI.Tabs;

namespace MAVRO.Screens.Rankings;

/// <summary>A page that ranks the player among others. It opens where the player stands.</summary>
public abstract class RankingPanel : TabbedPanel, IRecycleScrollingProvider
{
    [Authored] private UIRecycleScrolling _recycleScrolling;
    [Authored] private ScrollView _scroll;
    [Authored] private ScoreWidget _row;

    /// <summary>In place of the list, when there is nobody.</summary>
    [Authored] private SceneObject? _nobody;
    private IReadOnlyList<MetaPlayer> _players = [];
    /// <summary>
    /// True at first, so that the first opening fills the list.
    /// </summary>
    private bool _isNews = true;

    /// <summary>Now, or when the page is opened.</summary>
    public void UpdateWhenEnabled()
    {
        _isNews = true;
        if (SceneObject.ActiveInHierarchy) UpdateList();
    }

    public int GetNumberOfChildren(UIRecycleScrolling list) => _players.Count;
    public Transform? GetElementParent(UIRecycleScrolling list, int index) => _scroll.Content;
    public UIRecycleScrollingElement GetElementTemplate(UIRecycleScrolling list, int index) => _row;
    /// <summary>
    /// The cast relies on GetElementTemplate handing out nothing but _row.
    /// </summary>
    public void BuildElement(UIRecycleScrollingElement element, int index) => ((ScoreWidget)element).BuildWidget(_players[index], index);

    /// <summary>The best first.</summary>
    protected abstract IReadOnlyList<MetaPlayer> GetPlayers();

    /// <summary>What stands beside the list.</summary>
    protected virtual void RefreshAround() { }

    /// <summary>Asks elsewhere how the others do.</summary>
    protected abstract Task Refresh();

    protected override async void OnEnabled()
    {
        base.OnEnabled();
        if (_isNews) UpdateList();
        await Refresh();
        // The page may be destroyed during the wait. If it is merely closed, the news is kept for
        // the next opening.
        if (this.IsAlive()) UpdateWhenEnabled();
    }

    private void UpdateList()
    {
        var before = _players.Count;
        (_isNews, _players) = (false, GetPlayers());
        RefreshAround();
        _nobody.OrNull()?.Active = _players.Count == 0;
        _recycleScrolling.SetProvider(this);
        _recycleScrolling.NotifyNewData(markDirty: true);
        _recycleScrolling.RefreshElements();
        // A refresh that leaves the count unchanged doesn't move the list under the player's
        // finger.
        if (_players.Count != before) ShowMe();
    }

    private void ShowMe()
    {
        // The sizes read below must already include the new rows.
        LayoutPass.RunNow(_scroll.SceneObject);
        var (rows, seen) = (_scroll.Content!.Size.Y, _scroll.View.Size.Y);
        // Also keeps the divisor below above zero.
        if (rows <= seen) return;
        var place = 0;
        while (place < _players.Count && !_players[place].IsMe) place++;
        var middle = rows * (place + 0.5f) / _players.Count;
        // 1 is the top. With 100 rows 5000 high, a view of 1000 and place 49, middle is 2475 and
        // the result about 0.51. If the player isn't listed, place equals the count and the clamp
        // gives 0, the bottom.
        _scroll.VerticalPosition = 1 - Math.Clamp((middle - seen / 2) / (rows - seen), 0, 1);
    }
}
