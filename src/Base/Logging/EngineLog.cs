namespace MAVRO.Base.Logging;

/// <summary>The one log of the program. Most code writes through a <see cref="Log"/>, whose channel has a name and a level; this is for what must always be seen.</summary>
public static class EngineLog
{
    /// <summary>Replaced by whoever wants to keep or show the lines: a log file, the debug console, a test.</summary>
    public static ILogSink Sink { get; set; } = new ConsoleLogSink();

    public static void Info(string message, string tag = "") => Sink.Info(tag, message);
    public static void Warning(string message, string tag = "") => Sink.Warning(tag, message);
    public static void Error(string message, string tag = "") => Sink.Error(tag, message);
    public static void Exception(Exception exception) => Sink.Exception(exception);
}
