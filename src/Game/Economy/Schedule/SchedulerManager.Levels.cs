/*
 * Works out the steps of a time-levelled slot from a cycle of one step and one pause, repeated
 * until the slot's EndTime. GetTimeLevelledStartTime sets the beginning; two status methods then
 * take the step's number from GetTimeLevelledOccurrence and its times from MakeStep. One serves
 * GetDerivedTimeSlotStatus, the other GetNextOccurrenceFromStartTime.
 */
using MAVRO.Base.Clocks;
using MAVRO.Profile;

namespace MAVRO.Economy.Schedule;

// Slots that run in steps, with pauses between, from the moment when the player was first offered something in them.
public partial class SchedulerManager
{
    /// <summary>
    /// Until there is a first offer, the start moves along with now inside the slot, so step 0 is
    /// just beginning at each call.
    /// </summary>
    private static DateTime GetTimeLevelledStartTime(TimeSlotData slot, ProfileModel profile, DateTime now) =>
        GetFirstOffer(slot, profile) is var offer && !offer.IsNever() ? offer : slot.StartTime <= now && now < slot.EndTime ? now : slot.StartTime;

    /// <summary>The last step may be shorter.</summary>
    private static TimeSpan GetStepDuration(DateTime stepStart, TimeSlotData slot)
    {
        var step = TimeSpan.FromSeconds(slot.StepDurationInSeconds);
        // With steps of 60 minutes, one that starts 20 minutes before the end lasts 20.
        return stepStart + step > slot.EndTime ? slot.EndTime - stepStart : step;
    }

    private static TimeSlotStatus GetTimeLevelledTimeSlotStatus(TimeSlotData slot, DateTime start, DateTime now, TimeSpan step)
    {
        var (end, pause) = (slot.EndTime.ToClockTime(), TimeSpan.FromSeconds(slot.StepCooldownInSeconds));
        // Catches only the pause after step 0. In later pauses the number is already that of the
        // coming step, and MakeStep supplies its times.
        if (now > end || (now > start + step && now < start + step + pause)) return TimeSlotStatus.NotHappening;
        var occurrence = GetTimeLevelledOccurrence(slot, start, now, step);
        return occurrence < 0 ? TimeSlotStatus.NotHappening : MakeStep(now, start + occurrence * (step + pause), step, end, occurrence);
    }

    private static TimeSlotStatus GetTimeLevelledTOccurrenceTimeSlotStatus(TimeSlotData slot, TimeSlotStatus first, DateTime now, TimeSpan step)
    {
        if (now > slot.EndTime) return TimeSlotStatus.NotHappening;
        if (first.Happening) return first;
        var occurrence = GetTimeLevelledOccurrence(slot, first.StartTime, now, step);
        if (occurrence < 0) return TimeSlotStatus.NotHappening;
        var start = first.StartTime + occurrence * (step + TimeSpan.FromSeconds(slot.StepCooldownInSeconds));
        return MakeStep(now, start, GetStepDuration(start, slot), slot.EndTime, occurrence);
    }

    private static TimeSlotStatus MakeStep(DateTime now, DateTime start, TimeSpan step, DateTime latestEnd, int occurrence)
    {
        var end = start + step < latestEnd ? start + step : latestEnd;
        return new(TimeFrameHappening(now, start, end), occurrence, start, end);
    }

    /// <summary>The step that is on, or during a pause the coming one. -1 when there is none.</summary>
    private static int GetTimeLevelledOccurrence(TimeSlotData slot, DateTime start, DateTime now, TimeSpan step)
    {
        var cycle = step + TimeSpan.FromSeconds(slot.StepCooldownInSeconds);
        // A cycle of zero length would divide by zero below.
        if (now < slot.StartTime || cycle <= TimeSpan.Zero) return -1;
        // The number moves on as soon as a step ends. With 60 minutes on and 30 off, minute 70
        // gives 10 / 90 + 1 = 1, the step from minute 90; minute 150 gives 90 / 90 + 1 = 2.
        var occurrence = now < start + step ? 0 : (int)((now - start - step).Ticks / cycle.Ticks) + 1;
        return occurrence < GetTimeLevelledTotalOccurrences(slot, start, cycle) ? occurrence : -1;
    }

    /// <summary>A rest of less than a second is no step.</summary>
    private static int GetTimeLevelledTotalOccurrences(TimeSlotData slot, DateTime start, TimeSpan cycle)
    {
        // A slot of 200 minutes with a cycle of 90 has 2 whole cycles and a rest of 20, so 3
        // steps; one of 180 has 2.
        var whole = slot.EndTime - start;
        return (int)(whole.Ticks / cycle.Ticks) + (whole.Ticks % cycle.Ticks / TimeSpan.TicksPerSecond == 0 ? 0 : 1);
    }
}
