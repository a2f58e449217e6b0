using MAVRO.Accounts.Friends;
using MAVRO.App;
using MAVRO.Economy.Wallet;
using MAVRO.Game.Tests.Economy;
using MAVRO.Run.Milestones;

namespace MAVRO.Game.Tests.Accounts;

public sealed class LeaderboardsTests : IDisposable
{
    private readonly Household _house = new();

    public void Dispose() => _house.Dispose();

    [Fact]
    public void A_friends_runs_bring_coins_once()
    {
        var (wallet, friend) = (Household.Profile.Wallet, new FriendMetaPlayer { uid = "suvi", Runs = 7, LastClaimedRuns = 2 });
        var before = wallet.GetCurrency(CurrencyType.Coins);
        Assert.True(friend.IsReadyToCollect(5));
        for (var i = 0; i < 2; i++) AppManagers.Leaderboards.CollectFriendRun(friend);
        Assert.InRange(wallet.GetCurrency(CurrencyType.Coins) - before, 250, 349);
        Assert.Equal((7, 0), (Household.Profile.TopRun.FriendRuns["suvi"], friend.RunsSinceLastCollect));
    }

    /// <summary>The lowest of those who are ahead, and nobody for the best.</summary>
    [Theory]
    [InlineData(5000, "Nessa")]
    [InlineData(4999, "Basil")]
    [InlineData(9_999_999, null)]
    public void The_next_to_beat_is_the_nearest_ahead(long score, string? name) => Assert.Equal(name, AppManagers.Leaderboards.GetNextMilestone(score)?.Name);

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Friends_are_goals_of_a_run_if_the_player_wants_them(bool isWanted)
    {
        var goals = new List<Milestone>();
        Household.Profile.Settings.SetTopRunFriendsVisible(isWanted);
        AppManagers.Leaderboards.GetRunMilestones(goals, 0);
        Assert.Equal(isWanted, goals.Count > 0);
    }
}
