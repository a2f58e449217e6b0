namespace MAVRO.Accounts.Leaderboards;

/// <summary>Compares the player with friends.</summary>
public class LeaderboardsManager
{
    public void Initialize() { }
}
