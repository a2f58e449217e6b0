using System.Globalization;
using MAVRO.Accounts.Friends;
using MAVRO.Base.Json;
using MAVRO.Base.Numbers;
using MAVRO.Profile;

namespace MAVRO.Challenges.TopRun;

/// <summary>The player's part in the weekly tournament.</summary>
public sealed class TopRunModel : ModelBase
{
    public const string StaticIdentifier = "topRun", FilePath = "top_run.json";

    /// <summary>A week is over, and its medal waits.</summary>
    public bool HasUnclaimedReward;

    /// <summary>Also names the tournament.</summary>
    public string? CurrentCountry;

    /// <summary>From the next tournament on. Empty: the same.</summary>
    public string? NextCountry;
    public SafeLong CurrentScore;

    /// <summary>Made while there was no tournament to send it to.</summary>
    public UnsubmittedScore UnsubmittedScore = new();
    public SafeLong PreviousScore;
    public string? PreviousBracket;

    /// <summary>Of the tournament that the current score was made in.</summary>
    public DateTime StartDate;
    public DateTime LastClaimedStartDate;
    public Dictionary<string, int> FriendRuns = [];

    /// <summary>With what the current score was made.</summary>
    public PlayerMetaData[]? CurrentTopScoreMetadata;

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    /// <summary>Only a better one counts.</summary>
    public void SetScore(long score)
    {
        if (score > CurrentScore.Value) Change(ref CurrentScore, score);
    }

    public void SetHasUnclaimedReward(bool value) => Change(ref HasUnclaimedReward, value);
    public void SetStartDate(DateTime date) => Change(ref StartDate, date);
    public void SetLastClaimedTournamentStartDate(DateTime date) => Change(ref LastClaimedStartDate, date);
    public void SetPreviousBracket(string? bracket) => Change(ref PreviousBracket, bracket);
    public void SetCurrentTopScoreMetadata(PlayerMetaData[]? metadata) => Change(ref CurrentTopScoreMetadata, metadata);

    /// <summary>Chosen once more, it is taken back.</summary>
    public void SetNextCountry(string country) => Change(ref NextCountry, NextCountry == country ? "" : country);

    public void SwapCountry()
    {
        if (!string.IsNullOrEmpty(NextCountry)) (CurrentCountry, NextCountry) = (NextCountry, "");
        NotifyChanges();
    }

    public void ReplaceCountry(string? country)
    {
        (CurrentCountry, NextCountry) = (country, null);
        NotifyChanges();
    }

    /// <summary>Another week begins at nothing.</summary>
    public void Reset()
    {
        PreviousScore = CurrentScore;
        CurrentScore = 0;
        StartDate = DateTime.MinValue;
        CurrentTopScoreMetadata = null;
        NotifyChanges();
    }

    public int GetFriendRuns(string userId) => FriendRuns.GetValueOrDefault(userId);

    /// <summary>So many runs of a friend have been paid for.</summary>
    public void SetFriendRun(FriendMetaPlayer friend)
    {
        FriendRuns[friend.uid!] = friend.Runs;
        NotifyChanges();
    }

    /// <summary>Keeps the best of the latest week.</summary>
    public void TrySetUnsubmittedScore(long score, DateTime date, PlayerMetaData[]? metadata)
    {
        if (score == 0) return;
        if (UnsubmittedScore.Score.Value > 0)
        {
            var order = WeekOf(date).CompareTo(WeekOf(UnsubmittedScore.ScoreDate));
            if (order < 0 || order == 0 && score <= UnsubmittedScore.Score.Value) return;
        }
        (UnsubmittedScore.Score, UnsubmittedScore.ScoreDate, UnsubmittedScore.Metadata) = (score, date, metadata);
        NotifyChanges();
    }

    public void ApplyUnsubmittedScore()
    {
        (CurrentScore, CurrentTopScoreMetadata) = (UnsubmittedScore.Score, UnsubmittedScore.Metadata);
        DiscardUnsubmittedScore();
    }

    public void DiscardUnsubmittedScore() => Change(ref UnsubmittedScore, new());

    /// <summary>With the year that the week belongs to.</summary>
    private static (int Year, int Week) WeekOf(DateTime date) => (ISOWeek.GetYear(date), ISOWeek.GetWeekOfYear(date));

    private void Change<T>(ref T field, T value)
    {
        field = value;
        NotifyChanges();
    }
}

public sealed class UnsubmittedScore
{
    [SerializedAs("score")] public SafeLong Score;
    [SerializedAs("scoreDate")] public DateTime ScoreDate;
    [SerializedAs("metadata")] public PlayerMetaData[]? Metadata;
}
