/*
 * Ranks the players of the active top run, or nobody without one, and refreshes them without
 * forcing an update.
 */
using MAVRO.Accounts.Friends;
using MAVRO.App;

namespace MAVRO.Screens.Rankings;

/// <summary>How the tournament of this week stands.</summary>
public sealed class TopRunPanel : RankingPanel
{
    protected override IReadOnlyList<MetaPlayer> GetPlayers() => AppManagers.TopRun.ActiveTopRun?.players ?? [];
    protected override Task Refresh() => AppManagers.TopRun.FetchAndSetTournamentAsync(forceUpdate: false);
}
