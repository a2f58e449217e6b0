/*
 * Adds to the plain channel a way for warnings and exceptions to reach the crash reports as well
 * as the sink, both behind the same level check.
 */
namespace MAVRO.Base.Logging;

/// <summary>Can also hand warnings and exceptions to the crash reports.</summary>
public sealed class LogChannelCrashReport(string name, LogLevel level = LogLevel.Info, ILogSink? logger = null) : LogChannelEngine(name, level, logger)
{
    /// <summary>
    /// Debug is a bit of its own: at the default level Info, 4 &amp; 8 is 0 and the message is
    /// dropped. The sink knows no such kind, so it arrives there as Info.
    /// </summary>
    public void Debug(string message)
    {
        if (Passes(LogLevel.Debug)) Logger.Info(Name, message);
    }

    public void CrashReportWarning(string message)
    {
        if (!Passes(LogLevel.Warning)) return;
        Logger.Warning(Name, message);
        CrashReportWrapper.Log(message);
    }

    public void CrashReportException(string message, Exception exception) => Report(new VantorException(message, exception, 0));
    public void CrashReportException(Exception exception) => Report(new VantorException(exception, 0));

    private void Report(VantorException exception)
    {
        if (!Passes(LogLevel.Error)) return;
        Logger.Error(Name, exception.ToString());
        CrashReportWrapper.LogException(exception);
    }
}
