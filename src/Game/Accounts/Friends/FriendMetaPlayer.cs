using MAVRO.Backend.Services;

namespace MAVRO.Accounts.Friends;

/// <summary>A friend, or the one who plays here among friends.</summary>
public sealed class FriendMetaPlayer : LeaderboardMetaPlayer
{
    public int Runs { get; set; }
    public long LastClaimedRuns { get; set; }
    public long RunsSinceLastCollect => Runs - LastClaimedRuns;

    public bool IsReadyToCollect(int runsNeeded) => !IsMe && RunsSinceLastCollect >= runsNeeded;

    public void SetMetrics(FriendMetrics metrics) => (Highscore, Runs) = (metrics.TryGetMetric(Metric.Highscore), (int)metrics.TryGetMetric(Metric.NumOfRuns));
}

/// <summary>What friends compare. The backend knows them by number.</summary>
public enum Metric { Highscore, NumOfRuns }

public sealed class MetricData
{
    public Metric id;
    public long value;
}
