namespace MAVRO.LiveEvents;

/// <summary>Knows the events of the day.</summary>
public class LiveEventsManager;
