using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Base.Logging;
using MAVRO.Economy.Promotions;
using MAVRO.Profile;

namespace MAVRO.Economy.Schedule;

/// <summary>Has the game data processed again whenever a registered time slot opens or closes. Each processing makes a new one of these.</summary>
public sealed class NextEventHandler(SchedulerManager scheduler, Log logger)
{
    public const int SecondsBetweenUpdates = 1;

    private readonly TimeSpan _updateCycleTime = TimeSpan.FromSeconds(SecondsBetweenUpdates);
    private readonly List<NextEventEntry> _expiredEntriesTemp = [];
    private DateTime _lastCheck = AppCore.Time.ClientTime;

    /// <summary>What will open or close, the next one first.</summary>
    public List<NextEventEntry> NextEventEntries { get; } = [];

    /// <summary>What changes in the same minute is done together.</summary>
    public void Register(DateTime now, TimeSlotData slot, ProfileModel profile, bool isGameDataTime)
    {
        var change = ComputeNextChange(now, slot, profile, isGameDataTime);
        if (change == DateTime.MinValue) return;
        if (NextEventEntries.Find(entry => Minutes(entry.NextChange) == Minutes(change)) is { } known) known.TimeSlotData.TryAdd(slot.ID, slot);
        else
        {
            NextEventEntries.Add(new(slot, isGameDataTime) { NextChange = change });
            SortEntries();
        }
    }

    /// <summary>When it closes, or if it isn't open, opens. The minimum date if it won't any more.</summary>
    public DateTime ComputeNextChange(DateTime now, TimeSlotData slot, ProfileModel profile, bool isGameDataTime)
    {
        if (scheduler.GetDerivedTimeSlotStatus(now, slot, profile, isGameDataTime) is { Happening: true } open) return open.EndTime;
        var next = scheduler.GetNextOccurrence(now, slot, profile, includeHappening: false, isGameDataTime);
        return next.StartTime > now ? next.StartTime : DateTime.MinValue;
    }

    /// <summary>Has the game data processed once a slot has opened or closed. Called every frame.</summary>
    public void Update()
    {
        var now = AppCore.Time.ClientTime;
        if (DataProcessor.ProcessInProgress) _lastCheck = now;
        if ((now - _lastCheck).Duration() <= _updateCycleTime) return;
        var isSetBack = now < _lastCheck;
        _lastCheck = now;
        if (isSetBack) DataProcessor.ProcessData(); // what is on belongs to a time that has yet to come
        else CheckForTimeSlotExpiration(now);
    }

    public void CheckForTimeSlotExpiration(DateTime now)
    {
        foreach (var entry in NextEventEntries)
            if (entry.NextChange <= now) _expiredEntriesTemp.Add(entry);
        if (_expiredEntriesTemp.Count == 0) return;
        logger.Info($"{_expiredEntriesTemp.Count} time slots open or close");
        foreach (var entry in _expiredEntriesTemp)
        {
            entry.NextChange = ComputeNextChange(now, entry.MainTimeSlotData, AppManagers.Profiles.Current, entry.IsGameDataTime);
            if (entry.NextChange == DateTime.MinValue) NextEventEntries.Remove(entry);
        }
        _expiredEntriesTemp.Clear();
        SortEntries();
        if (!DataProcessor.ProcessInProgress) DataProcessor.ProcessData();
    }

    public void SortEntries() => NextEventEntries.Sort((one, other) => one.NextChange.CompareTo(other.NextChange));

    private static long Minutes(DateTime time) => time.Ticks / TimeSpan.TicksPerMinute;

    public sealed class NextEventEntry(TimeSlotData main, bool isGameDataTime)
    {
        public DateTime NextChange { get; internal set; }

        /// <summary>Its change is the one that counts.</summary>
        public TimeSlotData MainTimeSlotData { get; } = main;

        /// <summary>All that change with it, by id.</summary>
        public Dictionary<string, TimeSlotData> TimeSlotData { get; } = new() { [main.ID] = main };
        internal bool IsGameDataTime { get; } = isGameDataTime;
    }
}
