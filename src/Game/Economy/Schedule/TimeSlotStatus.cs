namespace MAVRO.Economy.Schedule;

/// <summary>How a time slot stands at some moment: which of its windows is meant, and whether that is now.</summary>
public readonly record struct TimeSlotStatus(bool Happening, int Occurrence, DateTime StartTime, DateTime EndTime)
{
    public static TimeSlotStatus NotHappening => default;

    /// <summary>Whether the time lies within. Start and end themselves don't.</summary>
    public bool Contains(DateTime time) => time > StartTime && time < EndTime;
}
