namespace MAVRO.LiveEvents;

/// <summary>Season, word and character hunts.</summary>
public sealed class HuntData;
