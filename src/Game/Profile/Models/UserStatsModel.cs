using MAVRO.Base.Json;
using MAVRO.Base.Numbers;

namespace MAVRO.Profile.Models;

/// <summary>What the player has done over all the years.</summary>
public sealed class UserStatsModel : ModelBase
{
    public const string StaticIdentifier = "stats", FilePath = "user_stats.json";

    [SerializedAs("totalRuns")] public int TotalRuns;
    [SerializedAs("totalIAPs")] public int TotalIAPs;
    [SerializedAs("totalIAPCurrencySpent")] public int TotalIAPCurrencySpent;
    [SerializedAs("lastIAPDate")] public DateTime LastIAPDate;
    [SerializedAs("lastIAPTier")] public int LastIAPTier;

    /// <summary>How long all runs took together, in seconds.</summary>
    [SerializedAs("totalTimeInRuns")] public float TotalTimeInRuns;
    [SerializedAs("highscore")] public SafeLong Highscore;
    [SerializedAs("lastStoredDailyLogin")] public DateTime LastStoredDailyLogin = DateTime.Now;
    [SerializedAs("numSessions")] public int NumSessions;
    [SerializedAs("daysPlayed")] public int DaysPlayed;
    [SerializedAs("lastDatePlayed")] public DateTime LastDatePlayed;
    [SerializedAs("prevDateLastPlayed")] public DateTime PrevDateLastPlayed;

    public ListenerList<Action<long>> OnHighScoreChanged { get; } = new();

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    /// <summary>The number of the run that is being played, or comes next.</summary>
    public int CurrentRun => TotalRuns + 1;

    public void AddTotalRuns(int runs)
    {
        TotalRuns += runs;
        NotifyChanges();
    }

    /// <summary>Counts a purchase for real money.</summary>
    public void ProcessIAP(int referenceCost, int referenceTier, DateTime time)
    {
        (LastIAPDate, LastIAPTier) = (time, referenceTier);
        TotalIAPs++;
        TotalIAPCurrencySpent += referenceCost;
        NotifyChanges();
    }

    /// <summary>Only a higher one counts.</summary>
    public void SetHighscore(long value)
    {
        if (value <= Highscore) return;
        Highscore = value;
        OnHighScoreChanged.Raise(value);
        NotifyChanges();
    }

    public void CountNewSession(DateTime time)
    {
        NumSessions++;
        CheckAndCountNewDayPlayed(time);
        NotifyChanges();
    }

    public void TryToCountNewDay(DateTime time)
    {
        if (CheckAndCountNewDayPlayed(time)) NotifyChanges();
    }

    /// <summary>By the calendar of the player: midnight begins a new day.</summary>
    public bool CheckAndCountNewDayPlayed(DateTime time)
    {
        var day = time.Date;
        if (day <= LastDatePlayed || (day - LastDatePlayed).TotalDays < 1) return false;
        PrevDateLastPlayed = LastDatePlayed == DateTime.MinValue ? day : LastDatePlayed;
        LastDatePlayed = day;
        DaysPlayed++;
        return true;
    }
}
