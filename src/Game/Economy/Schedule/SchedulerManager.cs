namespace MAVRO.Economy.Schedule;

/// <summary>Says which time slots are open.</summary>
public class SchedulerManager
{
    public void Initialize() { }
    public void Update() { }

    /// <summary>How it stands now.</summary>
    public TimeSlotStatus GetTimeSlotStatus(TimeSlotData? slot) => TimeSlotStatus.NotHappening;
}
