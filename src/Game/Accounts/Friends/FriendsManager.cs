/*
 * Holds the list of friends that leaderboards and rewards read, and fills it from FriendsService.
 * A fetch empties the list, asks for the friends, has their metrics filled in and only then
 * publishes them, so readers may meet an empty list meanwhile. Later updates change the same
 * friend objects in place. The player's own figures go the other way, through UpdateMetrics.
 */
using MAVRO.App;
using MAVRO.Backend.Services;
using MAVRO.Base.Logging;

namespace MAVRO.Accounts.Friends;

/// <summary>Knows the friends of whoever has linked an account, and how they do.</summary>
public class FriendsManager
{
    private const int MostAtOnce = 150;

    private readonly List<FriendMetaPlayer> _friends = [];
    private readonly FriendsService _service = new();
    private readonly Log _logger = new(LogChannels.Engine("FriendsManager", LogLevel.Error));

    public IReadOnlyList<FriendMetaPlayer> GetFriendsForLeaderboards() => _friends;

    public void Clear() => _friends.Clear();

    /// <summary>
    /// True with an empty list when no provider is connected; false only when the service's answer
    /// is no success, and then the old friends are already gone.
    /// </summary>
    public async Task<bool> FetchAndCacheFriendsAsync()
    {
        Clear();
        if (!AppManagers.Auth.IsConnectedToAnyProvider()) return true;
        var answer = await _service.GetFriends();
        if (!answer.IsSuccess)
        {
            _logger.Error($"Error while fetching the friends. Status Code: {answer.StatusCode} - Error: {answer.error}");
            return false;
        }
        var known = new Dictionary<string, FriendMetaPlayer>();
        // Friends without a name or uid are left out, and of two with the same uid the later one
        // stays.
        foreach (var friend in answer.friends ?? [])
            if (!string.IsNullOrEmpty(friend.Name) && friend.uid != null) known[friend.uid] = friend;
        await UpdateFriendsMetrics(known);
        Clear(); // another fetch may have been faster
        foreach (var (i, friend) in known.Values.Index()) friend.FakeDataIndex = i; // each gets another face
        _friends.AddRange(known.Values);
        return true;
    }

    /// <summary>Of those who are known already.</summary>
    public Task UpdateFriendsMetrics() => UpdateFriendsMetrics(_friends.ToDictionary(friend => friend.uid!));

    /// <summary>Tells the others how the player does.</summary>
    public Task UpdateMetrics()
    {
        var (stats, request) = (AppManagers.Profiles.Current.Stats, new PostMetricsRequest());
        request.AddMetric(Metric.Highscore, stats.Highscore);
        request.AddMetric(Metric.NumOfRuns, stats.TotalRuns);
        return _service.PostMetrics(request);
    }

    internal async Task UpdateFriendsMetrics(Dictionary<string, FriendMetaPlayer> friends)
    {
        if (friends.Count == 0) return;
        // The requests run side by side. One that is answered with an error is logged, and its
        // friends keep the figures they had, while the other answers still count.
        foreach (var answer in await Task.WhenAll(GetFriendMetricsRequest.GenerateRequests(friends.Keys, MostAtOnce).Select(_service.GetFriendMetrics)))
        {
            if (!answer.IsSuccess) _logger.Error($"Error getting FriendMetrics. Status Code {answer.StatusCode} - Error: {answer.error}");
            else
                foreach (var metrics in answer.metrics ?? [])
                    if (friends.TryGetValue(metrics.uid ?? "", out var friend)) friend.SetMetrics(metrics);
        }
        var collected = AppManagers.Profiles.Current.TopRun;
        foreach (var (id, friend) in friends)
        {
            if (friend.Runs > 0 && friend.Runs < collected.GetFriendRuns(id)) collected.SetFriendRun(friend); // they began anew: what they run from now on counts. 0 says nothing
            // The smaller number keeps RunsSinceLastCollect from falling below zero: with 10 runs
            // collected, a friend at 12 has 2 waiting, and one whose runs are 0 has 0, not -10.
            friend.LastClaimedRuns = Math.Min(collected.GetFriendRuns(id), friend.Runs);
        }
    }
}
