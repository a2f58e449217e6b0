/*
 * Tells whether a slot is open at a given moment, and supplies the start times that the rest of
 * the scheduler counts from. GetActualStartTime chooses the start by slot type: as written, from
 * an event of the player, or from the first offer. GetDerivedTimeSlotStatus tries the first
 * window, then has GetRepeatedStatus find the repetition that belongs to now and
 * GetRecurrentTimeSlotStatus test it. FindMonthlyStart and FindYearlyStart turn a repetition
 * number into a date, or null, and also serve the search for the next window.
 */
using MAVRO.Base.Clocks;
using MAVRO.Profile;

namespace MAVRO.Economy.Schedule;

// Which window is open now, and when each begins.
public partial class SchedulerManager
{
    /// <summary>When the first window begins for this player. The minimum date if that was long ago or never.</summary>
    /// <param name="isGameDataTime">The slot says what a clock on the wall has to show, wherever the player is.</param>
    public DateTime GetActualStartTime(TimeSlotData slot, ProfileModel profile, bool isGameDataTime) => slot.TimeSlotType switch
    {
        TimeSlotType.EventBasedStartTime => GetEventStartTime(slot, profile),
        TimeSlotType.TimeLevelled => GetTimeLevelledStartTime(slot, profile, Now),
        _ => GetActualStartTime(slot, isGameDataTime)
    };

    /// <summary>As written, whatever the type.</summary>
    public DateTime GetActualStartTime(TimeSlotData slot, bool isGameDataTime) => isGameDataTime ? slot.StartTime.ToClockTime() : slot.StartTime;

    public TimeSpan GetActualDuration(DateTime stepStart, TimeSlotData slot) => slot.TimeSlotType == TimeSlotType.TimeLevelled ? GetStepDuration(stepStart, slot) : slot.Duration;

    internal TimeSlotStatus GetDerivedTimeSlotStatus(DateTime now, TimeSlotData slot, ProfileModel profile, bool isGameDataTime)
    {
        var start = GetActualStartTime(slot, profile, isGameDataTime);
        if (now < start) return TimeSlotStatus.NotHappening;
        var duration = GetActualDuration(start, slot);
        if (slot.TimeSlotType == TimeSlotType.TimeLevelled) return GetTimeLevelledTimeSlotStatus(slot, start, now, duration);
        // The first window is tested before the repetition's limits, so Until can't cut it short.
        // Its end no longer belongs to it.
        if (now - start < duration) return new(true, 0, start, start + duration);
        if (slot.RepetitionData is not { } repetition) return GetRecurrentTimeSlotStatus(now, start, duration, 0, includePast: false);
        // Until is held against now, not against the window's start: a repeated window from 20:00
        // to 22:00 with Until at 21:00 is closed at 21:30.
        if (now > repetition.Until) return TimeSlotStatus.NotHappening;
        var status = GetRepeatedStatus(now, start, duration, repetition, includePast: false);
        // Numbers start at 0, so a maximum of 3 allows 0, 1 and 2. A maximum below 1 sets no
        // limit.
        return status.Happening && repetition.MaxOccurrences >= 1 && status.Occurrence >= repetition.MaxOccurrences ? TimeSlotStatus.NotHappening : status;
    }

    private DateTime GetEventStartTime(TimeSlotData slot, ProfileModel profile)
    {
        switch (slot.EventId)
        {
            case "TutorialCompleted": return profile.Tutorial.GetTutorialCompletionTime();
            case "PromotionOffered": return GetFirstOffer(slot, profile);
            default:
                _logger.Error("Timeslot event not supported " + slot.EventId);
                // Later than any moment asked about, so the slot counts as not yet begun.
                return DateTime.MaxValue;
        }
    }

    private static DateTime GetFirstOffer(TimeSlotData slot, ProfileModel profile)
    {
        var time = profile.Shop.GetResolvedPromotionTime(slot.ID);
        // Without an offer the start lies so far back that a window of ordinary length is long
        // over. GetTimeLevelledStartTime recognises this date and chooses another start.
        return time.IsNever() ? DateTime.MinValue : time;
    }

    /// <param name="includePast">The latest window counts also when it is over.</param>
    private static TimeSlotStatus GetRepeatedStatus(DateTime now, DateTime start, TimeSpan duration, TimeRepetitionData repetition, bool includePast)
    {
        // Whole days since the start, which callers have checked isn't after now. The limits
        // aren't looked at here; GetDerivedTimeSlotStatus tests them around its call.
        var days = (now - start).Days;
        switch (repetition.Frequency)
        {
            case TimeRepetitionFrequency.Daily: return GetRecurrentTimeSlotStatus(now, start.AddDays(days), duration, days, includePast);
            case TimeRepetitionFrequency.Weekly:
                // In the first week the only window is number 0, which the caller has already
                // found to be over.
                if (days < 7 && !includePast) return TimeSlotStatus.NotHappening;
                // Integer division rounds down to the start of a week: day 17 gives 17 / 7 * 7 =
                // 14, repetition 2.
                return GetRecurrentTimeSlotStatus(now, start.AddDays(days / 7 * 7), duration, days / 7, includePast);
            case TimeRepetitionFrequency.Monthly:
                var month = (now.Year - start.Year) * 12 + now.Month - start.Month;
                if (FindMonthlyStart(start, month, repetition) is not { } inMonth) return TimeSlotStatus.NotHappening;
                return GetRecurrentTimeSlotStatus(now, inMonth, duration, month, includePast: false);
            case TimeRepetitionFrequency.Yearly:
                var year = now.Year - start.Year;
                // Year 0 is the first window, already tested by the callers.
                if (year <= 0 || FindYearlyStart(start, year) is not { } inYear) return TimeSlotStatus.NotHappening;
                return GetRecurrentTimeSlotStatus(now, inYear, duration, year, includePast: false);
            default: return TimeSlotStatus.NotHappening;
        }
    }

    private static TimeSlotStatus GetRecurrentTimeSlotStatus(DateTime now, DateTime start, TimeSpan duration, int occurrence, bool includePast)
    {
        var isHappening = TimeFrameHappening(now, start, start + duration);
        // A closed window is handed back with its times only if includePast asks for it.
        return isHappening || includePast ? new(isHappening, occurrence, start, start + duration) : TimeSlotStatus.NotHappening;
    }

    /// <summary>None where the month has no such day.</summary>
    private static DateTime? FindMonthlyStart(DateTime start, int months, TimeRepetitionData repetition)
    {
        // Counts from the first of the month, as every month has one; AddMonths would turn a 31st
        // into the last day of a shorter month. The time of day and the Kind are taken over from
        // the start.
        var first = new DateTime(start.Year, start.Month, 1, start.Hour, start.Minute, start.Second, start.Kind).AddMonths(months);
        var daysInMonth = DateTime.DaysInMonth(first.Year, first.Month);
        // A day by number goes before a weekday. 31 gives null in a month of 30 days instead of
        // moving to the 30th.
        if (repetition.DayInMonth >= 1) return repetition.DayInMonth <= daysInMonth ? first.AddDays(repetition.DayInMonth - 1) : null;
        if (repetition.WeekDayInMonth == WeekDayInMonth.None) return null;
        var day = first.GetNextWeekday(repetition.WeekDay);
        // First to Fourth have the values 0 to 3, the weeks to add. For Last, with the first such
        // weekday on the 3rd, 31 days give 28 / 7 = 4 weeks, the 31st; 30 days give 27 / 7 = 3,
        // the 24th.
        return day.AddDays(7 * (repetition.WeekDayInMonth == WeekDayInMonth.Last ? (daysInMonth - day.Day) / 7 : (int)repetition.WeekDayInMonth));
    }

    /// <summary>None for a 29 February in most years.</summary>
    private static DateTime? FindYearlyStart(DateTime start, int years)
    {
        var year = start.Year + years;
        // Has to come before the constructor below, which would throw for a day that the month
        // lacks.
        if (start.Day > DateTime.DaysInMonth(year, start.Month)) return null;
        return new DateTime(year, start.Month, start.Day, start.Hour, start.Minute, start.Second, start.Kind);
    }
}
