using MAVRO.Accounts.Friends;
using MAVRO.App;
using MAVRO.Screens.Accounts;

namespace MAVRO.Screens.Rankings;

/// <summary>The best runs of friends.</summary>
public sealed class LeaderboardsPanel : RankingPanel
{
    /// <summary>To connect, with something for it and without.</summary>
    [Authored] private ConnectFacebookWidget? _facebookWidget, _facebookWidgetNoReward;

    protected override IReadOnlyList<MetaPlayer> GetPlayers() => AppManagers.Leaderboards.GetLeaderboardsPlayers(sorted: true);

    protected override void RefreshAround()
    {
        var isRewarded = AppManagers.Profiles.Current.AllowsSocialRewards;
        (isRewarded ? _facebookWidgetNoReward : _facebookWidget).OrNull()?.SceneObject.Active = false;
        (isRewarded ? _facebookWidget : _facebookWidgetNoReward).OrNull()?.Refresh();
    }

    protected override Task Refresh() => AppManagers.Friends.GetFriendsForLeaderboards().Count == 0 ? AppManagers.Friends.FetchAndCacheFriendsAsync() : AppManagers.Leaderboards.RefreshLeaderboards();
}
