namespace MAVRO.Base.Logging;

/// <summary>A set of message kinds, not a threshold: a channel at <see cref="Info"/> alone drops errors.</summary>
[Flags]
public enum LogLevel
{
    None = 0,
    Error = 1,
    Warning = 2,
    Info = 4,
    Debug = 8,
    All = -1,
}
