/*
 * Passes each log call on to the sink it wraps and adds one to a counter per exception, using
 * Interlocked so that exceptions from several threads at once are all counted.
 */
using MAVRO.Base.Logging;

namespace MAVRO.DevTools.TestLab;

/// <summary>Counts what went wrong on its way to the log.</summary>
public sealed class TestlabLog(ILogSink next) : ILogSink
{
    private int _exceptions;

    public int Exceptions => _exceptions;

    public void Info(string tag, string message) => next.Info(tag, message);
    public void Warning(string tag, string message) => next.Warning(tag, message);
    public void Error(string tag, string message) => next.Error(tag, message);

    public void Exception(Exception exception)
    {
        Interlocked.Increment(ref _exceptions);
        next.Exception(exception);
    }
}
