namespace MAVRO.Economy.Schedule;

/// <summary>Named spans of time that other data refer to.</summary>
public sealed class SchedulerData;
