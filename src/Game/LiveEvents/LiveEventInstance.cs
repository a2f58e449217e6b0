namespace MAVRO.LiveEvents;

/// <summary>An event that runs now.</summary>
public sealed record LiveEventInstance(LiveEventData Data);
