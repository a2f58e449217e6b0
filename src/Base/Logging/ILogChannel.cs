namespace MAVRO.Base.Logging;

/// <summary>Decides by its level which messages pass, and tags them with its name.</summary>
public interface ILogChannel
{
    /// <summary>The key under which the level settings know this channel: never rename one.</summary>
    string Name { get; }
    LogLevel Level { get; set; }

    void Info(string message);
    void Warning(string message);
    void Error(string message);
    void Exception(Exception exception);
}
