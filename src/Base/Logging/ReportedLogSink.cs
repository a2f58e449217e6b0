namespace MAVRO.Base.Logging;

/// <summary>Passes every line on, and leaves it for the next report of a fault: what went before says most about it.</summary>
public sealed class ReportedLogSink(ILogSink inner) : ILogSink
{
    public ILogSink Inner => inner;

    public void Info(string tag, string message)
    {
        inner.Info(tag, message);
        Leave(tag, message);
    }

    public void Warning(string tag, string message)
    {
        inner.Warning(tag, message);
        Leave(tag, message);
    }

    public void Error(string tag, string message)
    {
        inner.Error(tag, message);
        Leave(tag, message);
    }

    public void Exception(Exception exception)
    {
        inner.Exception(exception);
        CrashReportWrapper.Log(exception.ToString());
    }

    private static void Leave(string tag, string message) => CrashReportWrapper.Log(tag.Length == 0 ? message : $"[{tag}] {message}");
}
