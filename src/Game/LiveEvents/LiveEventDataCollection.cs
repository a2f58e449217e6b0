namespace MAVRO.LiveEvents;

/// <summary>The events that come and go.</summary>
public sealed class LiveEventDataCollection;
