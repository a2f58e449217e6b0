using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Base.Logging;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Upgrades;
using MAVRO.Profile;
using MAVRO.Track.Themes;

namespace MAVRO.Economy.Schedule;

/// <summary>
/// Says which time slots are open and when they come next, and has the game data processed again whenever one that matters opens or closes.
/// All times are what the player's clock shows; time zones play no part once a time has been read.
/// </summary>
public partial class SchedulerManager
{
    private readonly Log _logger = new(LogChannels.Engine("SchedulerManager", LogLevel.Error | LogLevel.Warning));
    private NextEventHandler _nextEventHandler;
    private string? _city;

    public SchedulerManager() => _nextEventHandler = new(this, _logger);

    private static DateTime Now => AppCore.Time.ClientTime;

    /// <summary>Only listens: there is no profile yet.</summary>
    public void Initialize()
    {
        AppManagers.Profiles.OnProfileLoaded.Add(_ => ProcessEvents());
        AppManagers.Profiles.OnProfileMerged.Add(_ => ProcessEvents());
        GameDataManager.Instance.OnGameDataProcessed.Add(ProcessEvents);
        ThemeSystem.Instance.OnThemeLoaded.Add(HandleCityLoaded);
    }

    /// <summary>Called every frame. What changes during a run waits for its end.</summary>
    public void Update()
    {
        if (!AppManagers.CoreRunner.IsInActiveRun) _nextEventHandler.Update();
    }

    public IReadOnlyList<NextEventHandler.NextEventEntry> GetNextEvents() => _nextEventHandler.NextEventEntries;

    /// <summary>
    /// Has the game data processed again when the slot next opens or closes.
    /// To call again after each processing: only those of offers and events are known by themselves.
    /// </summary>
    public void ObserveTimeSlot(DateTime now, TimeSlotData slot, ProfileModel profile) => _nextEventHandler.Register(now, slot, profile, isGameDataTime: true);

    /// <param name="isGameDataTime">The times are from the game data. Otherwise they are meant as they stand.</param>
    public void ObserveTimeSlot(string id, DateTime now, DateTime start, DateTime end, ProfileModel profile, bool isGameDataTime) =>
        _nextEventHandler.Register(now, new() { ID = id, StartTime = start, EndTime = end }, profile, isGameDataTime);

    public TimeSlotStatus GetTimeSlotStatus(string? id) => GetTimeSlotStatus(GameDataManager.Instance.Scheduler?.GetTimeSlotData(id));

    public TimeSlotStatus GetTimeSlotStatus(TimeSlotData? slot) =>
        slot == null ? TimeSlotStatus.NotHappening : GetDerivedTimeSlotStatus(Now, slot, AppManagers.Profiles.Current, isGameDataTime: true);

    /// <summary>A slot is open from its start to its end, both included.</summary>
    public bool IsHappening(DateTime now, TimeSlotStatus status) =>
        status != TimeSlotStatus.NotHappening && TimeFrameHappening(now, status.StartTime, status.EndTime);

    public bool IsHappening(TimeSlotStatus status) => IsHappening(Now, status);
    public bool IsHappening(TimeSlotData? slot) => IsHappening(Now, GetTimeSlotStatus(slot));
    public bool IsHappening(DateTime start, DateTime end) => TimeFrameHappening(Now, start, end);
    public static bool TimeFrameHappening(DateTime now, DateTime start, DateTime end) => start <= now && now <= end;

    /// <summary>When a modifier that is bought now ends, in unix milliseconds.</summary>
    public long GetExpirationFromDuration(long milliseconds, ModifierExpirationStrategy strategy)
    {
        var season = AppManagers.SeasonHunt.SeasonEnd is { } end ? (long)(end.ToUniversalTime() - Now.ToUniversalTime()).TotalMilliseconds : milliseconds; // summer time may end before it
        return AppCore.Time.ClientUnixTime + strategy switch
        {
            ModifierExpirationStrategy.Time => milliseconds,
            ModifierExpirationStrategy.CurrentSeason => season,
            ModifierExpirationStrategy.CurrentSeasonOrTime => Math.Min(season, milliseconds),
            _ => 0
        };
    }

    /// <summary>Some offers are made in one city only.</summary>
    private void HandleCityLoaded(string city)
    {
        if (city == _city || AppManagers.Profiles.Current == null || AppManagers.CoreRunner.IsInActiveRun) return;
        _city = city;
        if (!DataProcessor.ProcessInProgress) DataProcessor.ProcessData();
    }

    /// <summary>Lasts ten seconds: long enough to be noticed.</summary>
    private static TimeSlotData MakeNextMidnight(DateTime now)
    {
        var midnight = DateTime.SpecifyKind(now.Date.AddDays(1), DateTimeKind.Utc);
        return new() { ID = "next_midnight", StartTime = midnight.ToLocalTime(), DurationInSeconds = 10 };
    }

    private void ProcessEvents()
    {
        if (AppManagers.Profiles.Current is not { } profile) return;
        _nextEventHandler = new(this, _logger);
        var (now, data) = (Now, GameDataManager.Instance);
        foreach (var promotion in data.Promotions?.AllPromotions ?? []) Observe(promotion.TimeSlot);
        foreach (var (_, live) in data.LiveEvents?.Events ?? []) Observe(live.TimeSlot);
        Observe(MakeNextMidnight(now));

        void Observe(TimeSlotData? slot)
        {
            if (slot != null) ObserveTimeSlot(now, slot, profile);
        }
    }
}
