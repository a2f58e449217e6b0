namespace MAVRO.Accounts.Leaderboards;

/// <summary>How friends are compared.</summary>
public sealed class LeaderboardsData
{
    /// <summary>Seconds from one look at the friends to the next.</summary>
    public int UpdateFrequency;

    /// <summary>A friend's runs until the player can collect coins for them.</summary>
    public int FriendRunsNeeded;

    /// <summary>For players without friends.</summary>
    public LeaderboardEntryData[] DefaultLeaderboards = [];
}

public sealed class LeaderboardEntryData
{
    public string Name = "";
    public long Score;
}
