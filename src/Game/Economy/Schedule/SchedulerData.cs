using MAVRO.Backend.GameData;
using MAVRO.Base.Clocks;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;

namespace MAVRO.Economy.Schedule;

/// <summary>Named spans of time that other data refer to.</summary>
public sealed class SchedulerData : IReferencedSection
{
    [SerializedAs("timeSlots")] public TimeSlotData[] TimeSlots = [];

    /// <summary>Slots that something else opens than the clock. They are searched after the others.</summary>
    [SerializedAs("eventBasedTimeSlots")] public TimeSlotData[] EventBasedTimeSlots = [];

    public TimeSlotData? GetTimeSlotData(string? id) => Array.Find(TimeSlots, slot => slot.ID == id) ?? Array.Find(EventBasedTimeSlots, slot => slot.ID == id);
    public void RegisterReferences() => TypedKeyReferences.CreateEntry<TimeSlotData>().Register(() => TimeSlots).Register(() => EventBasedTimeSlots);
}

public enum TimeSlotType
{
    Regular,

    /// <summary>Starts when something happened to the player.</summary>
    EventBasedStartTime,

    /// <summary>Runs in steps from the first time that it was offered.</summary>
    TimeLevelled,
}

public enum TimeRepetitionFrequency { None, Daily, Weekly, Monthly, Yearly }

public enum WeekDayInMonth { None = -1, First, Second, Third, Fourth, Last }

/// <summary>When a window comes again.</summary>
public sealed class TimeRepetitionData
{
    /// <summary>This moment is the same everywhere.</summary>
    [SerializedAs("repeatUntil")] public DateTime RepeatUntil = DateTime.MaxValue;
    [SerializedAs("frequency"), EnumAsString, Required] public TimeRepetitionFrequency Frequency;

    // For months: a day by its number, or by its name.
    [SerializedAs("weekDay"), EnumAsString] public DayOfWeek WeekDay;
    [SerializedAs("dayInMonth")] public int DayInMonth;
    [SerializedAs("weekDayInMonth"), EnumAsString] public WeekDayInMonth WeekDayInMonth = WeekDayInMonth.First;
    [SerializedAs("maxOccurrences"), MinimumValue(2)] public int MaxOccurrences = int.MaxValue;

    internal DateTime Until => RepeatUntil.IsNever() ? DateTime.MaxValue : RepeatUntil;

    /// <summary>The number of the last repetition, counted from 0.</summary>
    internal int LastOccurrence => MaxOccurrences >= 1 ? MaxOccurrences - 1 : int.MaxValue;
}
