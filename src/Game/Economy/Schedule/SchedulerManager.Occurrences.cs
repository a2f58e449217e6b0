/*
 * Finds the window that follows a moment, or the latest one before it, by counting repetitions
 * from the first window, which is number 0. Days and weeks are computed directly; months and years
 * go through FindNext, because some of them lack the wanted day. GetNextOccurrenceFromStartTime
 * holds the choice between these ways, and its overloads only differ in how they get the start.
 * Both limits of the repetition, its last number and Until, pull the result back to an earlier
 * window.
 */
using MAVRO.Profile;

namespace MAVRO.Economy.Schedule;

// Which window comes next, and which was the last.
public partial class SchedulerManager
{
    /// <summary>More than once from one 29 February to the next across a century.</summary>
    private const int MostYearsWithoutADay = 8;

    /// <summary>Where no further one comes, the last there was: it doesn't start after <paramref name="now"/>.</summary>
    /// <param name="includeHappening">One that is open now is meant, too.</param>
    public TimeSlotStatus GetNextOccurrence(DateTime now, TimeSlotData slot, ProfileModel profile, bool includeHappening, bool isGameDataTime = true) =>
        GetNextOccurrenceFromStartTime(now, GetActualStartTime(slot, profile, isGameDataTime), slot, includeHappening);

    /// <summary>
    /// Without a profile the start is the written one, also for slots whose start depends on the
    /// player.
    /// </summary>
    public TimeSlotStatus GetNextOccurrence(DateTime now, TimeSlotData slot, bool includeHappening) =>
        GetNextOccurrenceFromStartTime(now, GetActualStartTime(slot, isGameDataTime: true), slot, includeHappening);

    public TimeSlotStatus GetNextOccurrenceFromStartTime(DateTime now, DateTime start, TimeSlotData slot, bool includeHappening)
    {
        var duration = GetActualDuration(start, slot);
        // Has to come before MakeStatus: an unsupported event starts at DateTime.MaxValue, and
        // adding a duration to that would throw.
        if (now < start && slot.TimeSlotType == TimeSlotType.EventBasedStartTime) return TimeSlotStatus.NotHappening;
        var first = MakeStatus(now, start, duration, 0);
        // Steps follow their own cycle, so RepetitionData plays no part for them.
        if (slot.TimeSlotType == TimeSlotType.TimeLevelled) return GetTimeLevelledTOccurrenceTimeSlotStatus(slot, first, now, duration);
        if ((first.Happening && includeHappening) || slot.RepetitionData is not { } repetition || now < start) return first;
        switch (repetition.Frequency)
        {
            case TimeRepetitionFrequency.Daily:
                // Two and a half days after the start this is 3, or 2 with includeHappening.
                var day = Math.Min((now - start).Days + (includeHappening ? 0 : 1), repetition.LastOccurrence);
                // Takes back the whole days by which that start lies past Until: day 10, three
                // days too late, becomes 7.
                day += Math.Min(0, (repetition.Until - start.AddDays(day)).Days);
                return MakeStatus(now, start.AddDays(day), duration, day);
            case TimeRepetitionFrequency.Weekly:
                // On day 10 this gives 17 / 7 = 2, or 10 / 7 = 1 with includeHappening.
                var week = Math.Min(((now - start).Days + (includeHappening ? 0 : 7)) / 7, repetition.LastOccurrence);
                // Whole weeks that fit before Until: 20 days allow number 2 at most.
                week = Math.Min(week, (repetition.Until - start).Days / 7);
                return MakeStatus(now, start.AddDays(7 * week), duration, week);
            case TimeRepetitionFrequency.Monthly:
                // Counts calendar months, whatever the day: from 31 January to 1 February is 1.
                var month = (now.Year - start.Year) * 12 + now.Month - start.Month;
                return FindNext(now, start, duration, repetition, includeHappening, month, months => FindMonthlyStart(start, months, repetition));
            case TimeRepetitionFrequency.Yearly:
                return FindNext(now, start, duration, repetition, includeHappening, now.Year - start.Year, year => FindYearlyStart(start, year));
            default: return first;
        }
    }

    /// <summary>The one that is open, or the last before. Only days and weeks can look back beyond the current month or year.</summary>
    public TimeSlotStatus GetLatestOccurrence(DateTime now, TimeSlotData slot)
    {
        var start = GetActualStartTime(slot, isGameDataTime: true);
        if (now < start) return TimeSlotStatus.NotHappening;
        var duration = GetActualDuration(start, slot);
        var isHappening = now < start + duration;
        if (isHappening || slot.RepetitionData is not { } repetition) return new(isHappening, 0, start, start + duration);
        // Only logs and goes on: the search below then covers the current month, or for the next
        // case the current year.
        if (repetition.Frequency == TimeRepetitionFrequency.Monthly) _logger.Error("Latest occurrence for a monthly slot is not supported");
        if (repetition.Frequency == TimeRepetitionFrequency.Yearly) _logger.Error("Latest occurrence for a yearly slot is not supported");
        return GetRepeatedStatus(now, start, duration, repetition, includePast: true);
    }

    private static TimeSlotStatus MakeStatus(DateTime now, DateTime start, TimeSpan duration, int occurrence) =>
        new(TimeFrameHappening(now, start, start + duration), occurrence, start, start + duration);

    private static TimeSlotStatus FindNext(
        DateTime now, DateTime start, TimeSpan duration, TimeRepetitionData repetition, bool includeHappening, int current, Func<int, DateTime?> findStart)
    {
        // Starts with the current month or year and looks at most eight further. After 29 February
        // 2096 the next one is in 2104, just within reach.
        var next = current;
        while (next <= current + MostYearsWithoutADay && !IsAhead(Begin(next))) next++;
        // The way back from here skips months or years without a start and those past Until. It
        // ends at 0 at the latest, whose start is given, so the status below has a value to work
        // with.
        next = Math.Min(next, repetition.LastOccurrence);
        while (next > 0 && (Begin(next) is not { } begin || begin > repetition.Until)) next--;
        return MakeStatus(now, Begin(next)!.Value, duration, next);

        // Number 0 is the start itself, even where the rule for the month names another day.
        DateTime? Begin(int occurrence) => occurrence == 0 ? start : findStart(occurrence);
        // A missing start compares as false either way, so the search moves on past it.
        bool IsAhead(DateTime? begin) => includeHappening ? begin + duration >= now : begin > now;
    }
}
