using MAVRO.Accounts.Friends;
using MAVRO.Base.Json;
using MAVRO.Base.Numbers;
using MAVRO.Profile;

namespace MAVRO.Challenges.TopRun;

/// <summary>The player's part in the weekly tournament.</summary>
public sealed class TopRunModel : ModelBase
{
    public const string StaticIdentifier = "topRun", FilePath = "top_run.json";

    public bool HasUnclaimedReward;

    /// <summary>Also names the tournament.</summary>
    public string? CurrentCountry;

    /// <summary>From the next tournament on.</summary>
    public string? NextCountry;
    public SafeLong CurrentScore;

    /// <summary>Made while there was no tournament to send it to.</summary>
    public UnsubmittedScore UnsubmittedScore = new();
    public SafeLong PreviousScore;
    public string? PreviousBracket;
    public DateTime StartDate;
    public DateTime LastClaimedStartDate;
    public Dictionary<string, int> FriendRuns = [];

    /// <summary>With what the current score was made.</summary>
    public PlayerMetaData[]? CurrentTopScoreMetadata;

    /// <summary>So many runs of a friend have been paid for.</summary>
    public void SetFriendRun(string friend, int runs)
    {
        FriendRuns[friend] = runs;
        NotifyChanges();
    }

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;
}

public sealed class UnsubmittedScore
{
    [SerializedAs("score")] public SafeLong Score;
    [SerializedAs("scoreDate")] public DateTime ScoreDate;
    [SerializedAs("metadata")] public PlayerMetaData[]? Metadata;
}
