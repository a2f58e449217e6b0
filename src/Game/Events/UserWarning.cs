namespace MAVRO.Events;

/// <summary>A warning shown as a banner.</summary>
public sealed record UserWarning(string? Header, string? Description, string? ImageKey = null);
