using MAVRO.Accounts.Friends;
using MAVRO.App;

namespace MAVRO.Screens.Rankings;

/// <summary>The best runs of friends.</summary>
public sealed class LeaderboardsPanel : RankingPanel
{
    protected override IReadOnlyList<MetaPlayer> GetPlayers() => AppManagers.Leaderboards.GetLeaderboardsPlayers(sorted: true);

    protected override Task Refresh() => AppManagers.Friends.GetFriendsForLeaderboards().Count == 0 ? AppManagers.Friends.FetchAndCacheFriendsAsync() : AppManagers.Leaderboards.RefreshLeaderboards();
}
