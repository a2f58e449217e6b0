namespace MAVRO.Base.Logging;

/// <summary>Writes to the log of the program.</summary>
/// <param name="logger">Another place to write to. Without one the channel follows <see cref="EngineLog.Sink"/>.</param>
public class LogChannelEngine(string name, LogLevel level, ILogSink? logger = null) : ILogChannel
{
    public string Name { get; } = name;
    public LogLevel Level { get; set; } = level;

    protected ILogSink Logger => logger ?? EngineLog.Sink;

    public void Info(string message)
    {
        if (Passes(LogLevel.Info)) Logger.Info(Name, message);
    }

    public void Warning(string message)
    {
        if (Passes(LogLevel.Warning)) Logger.Warning(Name, message);
    }

    public void Error(string message)
    {
        if (Passes(LogLevel.Error)) Logger.Error(Name, message);
    }

    public void Exception(Exception exception)
    {
        if (Passes(LogLevel.Error)) Logger.Exception(exception);
    }

    protected bool Passes(LogLevel kind) => (Level & kind) != 0;
}
