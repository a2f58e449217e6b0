using MAVRO.Accounts.Friends;
using MAVRO.Run.Milestones;

namespace MAVRO.Accounts.Leaderboards;

/// <summary>Compares the player with friends.</summary>
public class LeaderboardsManager
{
    public void Initialize() { }

    /// <summary>The friends who are still ahead.</summary>
    public void GetRunMilestones(List<Milestone> milestones, int currentScore) { }
    public MetaPlayer GetMe() => new() { IsMe = true };
    public Task RefreshLeaderboards() => Task.CompletedTask;
}
