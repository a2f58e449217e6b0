/*
 * Runs the login calendars of the current profile: it reads their definitions from the game data,
 * builds an instance for each one that is due, and keeps instances and claim states in
 * CalendarModel. Once Initialize has hooked up the events, a loaded profile or newly processed
 * game data leads to ProcessAll, a merged profile to ProcessCalendars alone. That pass brings back
 * calendars that were put away, adds new ones, removes those that are over, opens the days that
 * are due and then tells the listeners. What uses Model needs a loaded profile.
 */
using System.Globalization;
using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Base.Clocks;
using MAVRO.Economy.Conditions;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Sources;

namespace MAVRO.LiveEvents.Calendars;

/// <summary>Hands out login calendars, opens a day of them each midnight, and gives what is in it.</summary>
public partial class CalendarManager
{
    public CalendarManager()
    {
        // The streak requirement compares with its data, so it is registered with a function that
        // hands the data over; the two below need none.
        RequirementsFactory.Add(RequirementType.UnclaimedCalendarRewardStreak, static data => new RequirementUnclaimedCalendarRewardStreak(data));
        RequirementsFactory.Add<RequirementUnclaimedCalendarMegaReward>(RequirementType.UnclaimedCalendarMegaReward);
        RequirementsFactory.Add<RequirementAnyUnclaimedCalendarReward>(RequirementType.AnyUnclaimedCalendarReward);
        AdPlacementsManager.Deeds[AdPlacementOptionsId.MissedCalendarRewardID.ToString()] = day =>
        {
            // The text is an index, a space and a calendar ID. Splitting into at most two parts
            // keeps the spaces of the ID: "3 spring gift" gives "3" and "spring gift". Without a
            // space, or when the calendar is gone, nothing happens.
            if (day.Split(' ', 2) is not [var index, var id] || GetCalendar(id) is not { } calendar) return;
            ClaimDailyGift(calendar, int.Parse(index, CultureInfo.InvariantCulture), CalendarClaimMethod.LateAds);
        };
    }

    /// <summary>A day opened, something was taken, or a calendar came or went.</summary>
    public ListenerList<Action> OnCalendarUpdate { get; } = new();

    /// <summary>
    /// Fails without a current profile, which is why ProcessCalendars and ProcessAll check for one
    /// first.
    /// </summary>
    private static CalendarModel Model => AppManagers.Profiles.Current.Calendar;
    private static CalendarDataCollection? Data => GameDataManager.Instance.Calendars;
    private static DateTime Now => AppCore.Time.ClientTime;

    /// <summary>Only listens: there is no profile yet.</summary>
    public void Initialize()
    {
        AppManagers.Profiles.OnProfileLoaded.Add(_ => ProcessAll());
        AppManagers.Profiles.OnProfileMerged.Add(_ => ProcessCalendars());
        GameDataManager.Instance.OnGameDataProcessed.Add(ProcessAll);
    }

    /// <summary>Gives out what begins, takes back what is over.</summary>
    public void ProcessCalendars()
    {
        if (AppManagers.Profiles.Current is not { } profile) return;
        var (now, model) = (Now, Model);
        // Must come before new ones are added: GetById then finds the calendar that returned with
        // its claims, and no fresh one is built in its place, even when ClearActivations has
        // emptied the assigned list.
        model.TakeBack(calendar => calendar.CalendarID is { } id && !IsOver(now, id, calendar));
        foreach (var data in Data?.Calendars ?? [])
            if (model.GetById(data.ID) == null && IsValid(now, data)) model.TryAddCalendar(data.ID, BuildCalendarInstanceFromData(data, now));
        // Comes after the adding, so an instance that is over as soon as it is built goes in the
        // same pass. RemoveCalendar keeps it in Away with its progress, from where a later pass
        // can bring it back.
        foreach (var (id, calendar) in model.CalendarInstances.ToArray())
            if (IsOver(now, id, calendar)) model.RemoveCalendar(id);
        foreach (var (id, calendar) in model.CalendarInstances)
            AppManagers.Scheduler.ObserveTimeSlot(id, now, calendar.StartTime, calendar.DeactivationDate, profile, isGameDataTime: false);
        RefreshCalendar();
        OnCalendarUpdate.Raise();
    }

    /// <summary>Opens all days whose date has come.</summary>
    public void RefreshCalendar()
    {
        var now = Now;
        foreach (var calendar in Model.CalendarInstances.Values.Where(calendar => calendar.StartTime.Date <= now.Date))
        {
            // Compares dates without the time of day: a day with the claim date 5 May 15:00 opens
            // with the first refresh on 5 May, even in the morning. Days missed earlier open too,
            // and claimed ones stay claimed.
            foreach (var day in calendar.DailyRewardStates)
                if (day.Status != CalendarRewardStatus.Claimed && day.ClaimDate.Date <= now.Date)
                    Model.SetRegularRewardState(calendar, day.Index, CalendarRewardStatus.Unclaimed, now);
        }
    }

    public void RefreshRewardsState(CalendarInstanceData calendar)
    {
        for (var day = 0; day < calendar.DailyRewardStates.Count; day++) RefreshRewardState(calendar, day);
    }

    /// <returns>Whether it has opened.</returns>
    public bool RefreshRewardState(CalendarInstanceData calendar, int dayIndex)
    {
        // Stricter than RefreshCalendar: it compares full times and wants the calendar not to have
        // ended, so a claim date of 5 May 15:00 opens from 15:00 on. A day that is already open or
        // claimed gives false. The index is a position in DailyRewardStates; one outside the list
        // throws.
        var (now, day) = (Now, calendar.DailyRewardStates[dayIndex]);
        return day.Status == CalendarRewardStatus.Locked && calendar.StartTime <= now && now <= calendar.EndTime && day.ClaimDate <= now
            && Model.SetRegularRewardState(calendar, dayIndex, CalendarRewardStatus.Unclaimed, now);
    }

    /// <summary>All of them may come again.</summary>
    public void ClearActivations() => Model.ClearAssignedCalendars();

    /// <summary>Collections tell where something is to be had.</summary>
    public void AddItemsFromSources()
    {
        foreach (var (id, calendar) in Model.CalendarInstances)
        {
            if (ResolveMegaReward(calendar.MegaReward) is not { } reward) continue;
            if (reward.IsCharacter) AppManagers.Characters.AddSource(reward.ID!, ItemSource.Calendar, id);
            if (reward.IsBoard) AppManagers.Boards.AddSource(reward.ID!, ItemSource.Calendar, id);
        }
    }

    private void ProcessAll()
    {
        // Game data may be processed before there is a profile; loading the profile then calls
        // this again. Calendars are processed first, so that sources are added for those that
        // remain.
        if (AppManagers.Profiles.Current == null) return;
        ProcessCalendars();
        AddItemsFromSources();
    }

    /// <summary>
    /// The start counts to the minute, the end by whole days: 7 days from 1 May 10:00 last from
    /// that hour until the end of 7 May. An ID that was assigned before is refused.
    /// </summary>
    private static bool IsValid(DateTime now, CalendarData data) => data.Enabled && !Model.AssignedCalendars.ContainsKey(data.ID)
        && now >= data.LocalStartTime && now.Date < data.LocalStartTime.Date.AddDays(data.DurationDays) && RequirementsFactory.Validate(data.VisibilityRequirement, defaultValue: true);

    /// <summary>
    /// More than a test: it can fill in a missing mega reward. A calendar without an entry in the
    /// game data counts as over, also while no data is there at all; TakeBack can return it once
    /// the data has come.
    /// </summary>
    private static bool IsOver(DateTime now, string id, CalendarInstanceData calendar)
    {
        if (calendar.ShouldDeactivate(now) || calendar.StartedInThePast(now) || calendar.IsCompleted || Data?.GetById(id) is not { } data) return true;
        // The data gained a mega reward after this instance was built. It is added and the
        // calendar stays for now; the next call goes on to check Enabled and the requirement.
        if (calendar.MegaReward == null && data.MegaReward != null)
        {
            calendar.MegaReward = MakeMegaReward(data);
            return false;
        }
        return !data.Enabled || !RequirementsFactory.Validate(data.VisibilityRequirement, defaultValue: true);
    }

    private static CalendarInstanceData BuildCalendarInstanceFromData(CalendarData data, DateTime now)
    {
        var start = GetCalendarStartTime(data, now);
        // Counted from the instance's own start, so a rolling calendar of 7 days that begins on 4
        // May ends on 11 May, whatever the first day in the data.
        var end = start.AddDays(data.DurationDays);
        return new()
        {
            CalendarID = data.ID,
            StartTime = start,
            EndTime = end,
            SunsetPeriodInSeconds = data.SunsetPeriodInSeconds,
            Type = data.Type,
            ClaimBehaviour = data.ClaimBehaviour,
            ShowRealDate = data.ShowRealDate,
            VisibilityRequirement = data.VisibilityRequirement,
            UIData = data.UIData,
            DailyRewardStates = BuildRegularRewards(data, start, end, now),
            MegaReward = MakeMegaReward(data),
            ExpirationUnlockMegaReward = data.MegaReward is { ExpirationUnlock: true },
            TotalClaimsToUnlockMegaReward = data.MegaReward?.TotalClaimsToUnlock ?? 0
        };
    }

    private static PoolRewardWithFallback? MakeMegaReward(CalendarData data) =>
        data.MegaReward is { } mega ? new() { MainRewardPool = mega.MainRewardPool, FallbackReward = mega.FallbackReward } : null;

    /// <summary>A rolling one begins today, but not after its cut-off.</summary>
    private static DateTime GetCalendarStartTime(CalendarData data, DateTime now)
    {
        if (data.Type == CalendarType.Static) return data.LocalStartTime;
        // Moves the start by whole days and keeps its time of day: 1 May 10:00, seen on 4 May at
        // 08:00, becomes 4 May 10:00. Before the first day the difference is negative, and Max
        // leaves the start as it is.
        var start = data.LocalStartTime.AddDays(Math.Max(0, (now.Date - data.LocalStartTime.Date).Days));
        return !data.CutoffDate.IsNever() && data.CutoffDate < start ? data.CutoffDate : start;
    }

    private static List<CalendarRewardStateData> BuildRegularRewards(CalendarData data, DateTime start, DateTime end, DateTime now)
    {
        if (!string.IsNullOrEmpty(data.LootTableId)) return BuildDrawnRewards(data, start, end, now);
        // Rolling days fall on midnight, others keep the time of day of the start. Day numbers
        // count from 1: with a first day of 4 May, day 3 gets index 2 and 6 May.
        var first = data.Type == CalendarType.Rolling ? start.Date : data.LocalStartTime;
        return [.. data.RewardDays.Select(day => MakeDay(day.Day - 1, day.Rewards, first.AddDays(day.Day - 1), IsOpen, day.IsSpecial))];

        // Days already past open as well, so who gets a static calendar of 1 May on 4 May finds
        // days 1 to 4 unclaimed and the rest locked.
        bool IsOpen(DateTime date) => start.Date <= now.Date && now.Date <= end.Date && date.Date <= now.Date;
    }

    private static CalendarRewardStateData MakeDay(int index, RewardWithFallback[] rewards, DateTime date, Predicate<DateTime> isOpen, bool isSpecial) => new()
    {
        Index = index,
        Rewards = [.. rewards],
        ClaimDate = date,
        IsSpecial = isSpecial,
        Status = isOpen(date) ? CalendarRewardStatus.Unclaimed : CalendarRewardStatus.Locked
    };
}
