/*
 * Drops every message and ignores a new level, so one instance can serve many users without their
 * affecting each other.
 */
namespace MAVRO.Base.Logging;

public sealed class LogChannelNull : ILogChannel
{
    public string Name => "null";
    public LogLevel Level { get => LogLevel.None; set { } }

    public void Info(string message) { }
    public void Warning(string message) { }
    public void Error(string message) { }
    public void Exception(Exception exception) { }
}
