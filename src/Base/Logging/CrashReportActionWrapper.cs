/*
 * Keeps a report as data, so that CrashReportWrapper can send it at once or let it wait.
 */
using MAVRO.Platform.Reporting;

namespace MAVRO.Base.Logging;

/// <summary>One report on its way: an exception, a line or a key.</summary>
internal sealed class CrashReportActionWrapper
{
    /// <summary>
    /// Taken when the report is made, because AfterInit sorts waiting reports by it.
    /// </summary>
    public DateTime Date { get; } = DateTime.Now;
    public Exception? Exception { get; init; }
    public string? Log { get; init; }
    public KeyValuePair<string, string> Key { get; init; }

    public void Send(ICrashReportService service)
    {
        // Sends one thing at most: an exception wins over a line, a line over a key.
        if (Exception != null) service.Report(Exception);
        else if (!string.IsNullOrEmpty(Log)) service.AddLine(Log);
        else if (Key.Key != null)
        {
            service.SetKey(Key.Key, Key.Value);
            CrashReportWrapper.Analytics?.SetUserProperty(Key.Key, Key.Value);
        }
    }
}
