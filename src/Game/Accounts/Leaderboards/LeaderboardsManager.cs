/*
 * Builds the list in which the player is compared with friends, pays coins for friends' runs and
 * limits how often friends' metrics are asked for. GetLeaderboardsPlayers puts the list together
 * afresh at each call, and both the milestones of a run and the next one to beat are taken from
 * it. Friends themselves belong to FriendsManager; the only state that changes here is the time of
 * the next update. Initialize must run before profile and game data events can move that time.
 */
using MAVRO.Accounts.Friends;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Base.Chance;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Profile;
using MAVRO.Run.Milestones;

namespace MAVRO.Accounts.Leaderboards;

/// <summary>Compares the player's best run with those of friends, or of some townspeople where there are none.</summary>
public class LeaderboardsManager
{
    private const string TitleKey = "ui.run.highScore";

    private static readonly MavroRandom _random = new();
    /// <summary>
    /// Starts at the earliest DateTime, so the first refresh isn't held back unless a wait has been
    /// set before.
    /// </summary>
    private DateTime _nextUpdate;

    /// <summary>Coins that a friend's run had earned for the player.</summary>
    public ListenerList<Action<int>> CollectedCoinsFromFriend { get; } = new();

    /// <summary>Of a friend, until they bring something.</summary>
    public static int FriendRunsNeeded => Math.Max(1, GameDataManager.Instance.Leaderboards?.FriendRunsNeeded ?? 1);

    /// <summary>Friends whose runs have brought something that waits.</summary>
    public static int ReadyFriends => AppManagers.Friends.GetFriendsForLeaderboards().Count(static friend => friend.IsReadyToCollect(FriendRunsNeeded));

    public void Initialize()
    {
        AppManagers.Profiles.OnProfileLoaded.Add(HandleOnProfileLoaded);
        AppManagers.Profiles.OnProfileMerged.Add(HandleOnProfileLoaded);
        GameDataManager.Instance.OnGameDataProcessed.Add(HandleOnGameDataProcessed);
    }

    /// <summary>With the player among them.</summary>
    public List<LeaderboardMetaPlayer> GetLeaderboardsPlayers(bool sorted)
    {
        // A copy, so that the entries added below don't end up in the list of FriendsManager.
        var players = new List<LeaderboardMetaPlayer>(AppManagers.Friends.GetFriendsForLeaderboards());
        // Must come before the player is added, or the count would never be 0.
        if (players.Count == 0) players.AddRange(GetDefaultLeaderboardEntries());
        players.Add(GetMe());
        // The sort is stable and the player was added last, so on equal scores the others stand
        // first. GetNextMilestone relies on the falling order: with 900, 500 and 200 and a run at
        // 300, the last one above is 500.
        return sorted ? [.. players.OrderByDescending(player => player.GetScore())] : players;
    }

    public IEnumerable<LeaderboardMetaPlayer> GetDefaultLeaderboardEntries() =>
        (GameDataManager.Instance.Leaderboards?.DefaultLeaderboards ?? [])
            .Select((entry, i) => new DefaultLeaderboardMetaPlayer { Name = entry.Name, Highscore = entry.Score, FakeDataIndex = i });

    /// <summary>
    /// A new object each time, a picture of the moment. Runs stays 0, as nobody collects from
    /// themselves.
    /// </summary>
    public FriendMetaPlayer GetMe()
    {
        var profile = AppManagers.Profiles.Current;
        return new()
        {
            Name = profile.Identity.Name,
            ProfilePictureUrl = profile.Identity.ProfilePictureUrl,
            uid = AppManagers.Auth.GetUserId(),
            Highscore = profile.Stats.Highscore,
            IsMe = true
        };
    }

    /// <summary>Those who are still ahead, unless the player wants no friends in the race.</summary>
    public void GetRunMilestones(List<Milestone> milestones, int currentScore)
    {
        if (!AppManagers.Profiles.Current.Settings.TopRunFriendsVisible) return;
        // Whoever is behind the player's record is no goal, even if the run has yet to reach them:
        // with a record of 5000 and a run at 800, a friend at 3000 is left out and one at 6000 is
        // added. The player's own entry never exceeds the record, so it drops out too.
        var best = Math.Max(AppManagers.Profiles.Current.Stats.Highscore, currentScore);
        foreach (var player in GetLeaderboardsPlayers(sorted: false))
        {
            if (player.GetScore() <= best) continue;
            milestones.Add(new()
            {
                Player = player,
                Target = player.GetScore(),
                MilestoneType = MilestoneType.Leaderboard,
                DisplayData = new() { TitleTextKey = TitleKey }
            });
        }
    }

    /// <summary>The friend to beat next. None for whoever has beaten all.</summary>
    public LeaderboardMetaPlayer? GetNextMilestone(long runScore) =>
        GetLeaderboardsPlayers(sorted: true).FindLast(player => !player.IsMe && player.GetScore() > runScore);

    /// <summary>
    /// Draws a new value at each call, so what is paid and what is announced must come from the
    /// same result.
    /// </summary>
    public RewardItemData GetCollectReward() => new() { Type = RewardType.Currency, ID = nameof(CurrencyType.Coins), Value = _random.Range(250, 350) };

    /// <summary>Coins for what a friend has run since the last time.</summary>
    public void CollectFriendRun(FriendMetaPlayer friend)
    {
        if (friend.uid == null || friend.RunsSinceLastCollect <= 0) return; // tapped twice
        var reward = GetCollectReward();
        AppManagers.Rewards.AddRewardToWallet(reward, RewardOrigin.FacebookConnect, forceQueue: false);
        // Brings RunsSinceLastCollect to 0, which makes a second call return early. The profile is
        // told as well, since the next update of metrics takes LastClaimedRuns from there.
        friend.LastClaimedRuns = friend.Runs;
        AppManagers.Profiles.Current.TopRun.SetFriendRun(friend);
        CollectedCoinsFromFriend.Raise(reward.Value);
    }

    public async Task RefreshLeaderboards()
    {
        if (AppCore.Time.ClientTime < _nextUpdate || !AppManagers.Auth.IsConnectedToAnyProvider()) return;
        // Set before the await, so calls that come while the answer is under way return at once. A
        // failed update has to wait its full time, too.
        RefreshUpdateTime();
        await AppManagers.Friends.UpdateFriendsMetrics();
    }

    private void HandleOnProfileLoaded(ProfileModel _) => RefreshUpdateTime();
    private void HandleOnGameDataProcessed() => RefreshUpdateTime();

    private void RefreshUpdateTime()
    {
        // Without rules the time stays as it was.
        if (GameDataManager.Instance.Leaderboards is { } rules) _nextUpdate = AppCore.Time.ClientTime.AddSeconds(rules.UpdateFrequency);
    }
}
