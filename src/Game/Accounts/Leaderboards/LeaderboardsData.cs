namespace MAVRO.Accounts.Leaderboards;

/// <summary>Entries that every leaderboard has.</summary>
public sealed class LeaderboardsData;
