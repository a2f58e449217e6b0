namespace MAVRO.Accounts.Friends;

/// <summary>Knows the player's friends.</summary>
public class FriendsManager
{
    public Task UpdateMetrics() => Task.CompletedTask;
}
