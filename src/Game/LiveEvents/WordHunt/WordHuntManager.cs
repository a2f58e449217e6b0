using MAVRO.Analytics.Events;
using MAVRO.Analytics.Runs;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Base.Logging;
using MAVRO.Economy.Rewards;

namespace MAVRO.LiveEvents.WordHunt;

/// <summary>Gives a word each day. Its letters lie on the track in their order, and whoever finds them all day after day gets more for it.</summary>
public class WordHuntManager
{
    private readonly Log _logger = new(LogChannels.Engine("WordHuntManager", LogLevel.Error | LogLevel.Info));
    private bool _wasMissed;

    /// <summary>A letter was found.</summary>
    public ListenerList<Action> OnWordHuntProgress { get; } = new();

    /// <summary>All letters of a word were found.</summary>
    public ListenerList<Action> OnWordHuntCompleted { get; } = new();

    public WordHuntInstanceData WordHuntInstance { get; } = new();

    /// <summary>Of today's word, also before the start has set it.</summary>
    public int WordLength => Data is { Words.Length: > 0 } data ? GetCurrentWord(data).Length : 0;

    private static WordHuntData? Data => GameDataManager.Instance.Hunts?.WordHunt;
    private static WordHuntModel Model => AppManagers.Profiles.Current.WordHunt;

    /// <summary>Only listens: there is no profile yet.</summary>
    public void Initialize()
    {
        AppManagers.Profiles.OnProfileLoaded.Add(_ => Refresh());
        AppManagers.Profiles.OnProfileMerged.Add(_ => Refresh());
        GameDataManager.Instance.OnGameDataProcessed.Add(Refresh);
    }

    /// <summary>Sets today's word. Whenever a run begins, too.</summary>
    public void Refresh()
    {
        if (AppManagers.Profiles.Current is not { } profile) return;
        if (Data is not { Words.Length: > 0, RewardProgression.Length: > 0, TimeSlot: { } slot } data)
        {
            WordHuntInstance.CurrentWord = null;
            if (!_wasMissed) _logger.Error("There is no word of the day: it needs words, rewards and a time slot");
            _wasMissed = true;
            return;
        }
        var (now, hunt) = (AppCore.Time.ClientTime, WordHuntInstance);
        hunt.CurrentWord = GetCurrentWord(data);
        hunt.CurrentReward = data.RewardProgression[Math.Min(Model.CurrentStreak, data.RewardProgression.Length - 1)];
        hunt.NextWordTime = AppManagers.Scheduler.GetTimeSlotStatus(slot).EndTime;
        Model.SetCurrentWord(hunt.CurrentWord, now);
        AppManagers.Scheduler.ObserveTimeSlot(now, slot, profile);
    }

    /// <summary>Counts the words since the first one.</summary>
    public int GetCurrentWordIndex() => AppManagers.Scheduler.GetTimeSlotStatus(Data?.TimeSlot).Occurrence;
    public RewardItemData[] GetWordHuntRewards() => Data?.RewardProgression ?? [];

    private string GetCurrentWord(WordHuntData data) => data.Words[Math.Max(GetCurrentWordIndex(), 0) % data.Words.Length];

    public void WordHuntLetterPickedUp()
    {
        if (WordHuntInstance.HasCompletedHunt) return;
        Model.IncrementLetterIndex();
        var isCompleted = WordHuntInstance.HasCompletedHunt;
        NotifyLetterUpdated();
        if (!isCompleted) return;
        AppManagers.Rewards.AddRewardToWallet(WordHuntInstance.CurrentReward, RewardOrigin.WordHunt, forceQueue: false);
        Model.IncrementStreak();
        AppManagers.Analytics.LogEvent(new WordHuntCompletedDataEvent().Configure(
            WordHuntInstance.CurrentWord!, Model.CurrentStreak, AppManagers.Profiles.Current.Stats.TotalRuns, AnalyticsHelper.Instance.Stats.RunNumber));
        OnWordHuntCompleted.Raise();
    }

    public void NotifyLetterUpdated() => OnWordHuntProgress.Raise();
}
