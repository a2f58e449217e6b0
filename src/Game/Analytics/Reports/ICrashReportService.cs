namespace MAVRO.Analytics.Reports;

/// <summary>The service that collects crash reports.</summary>
public interface ICrashReportService
{
    void Report(Exception exception);
    void AddLine(string text);
    void SetKey(string key, string value);
}
