namespace MAVRO.Base.Logging;

/// <summary>Where log lines end up. Takes calls from any thread.</summary>
public interface ILogSink
{
    void Info(string tag, string message);
    void Warning(string tag, string message);
    void Error(string tag, string message);
    void Exception(Exception exception);
}
