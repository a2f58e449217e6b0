namespace MAVRO.Platform.Reporting;

/// <summary>Collects faults that the program survived. Any thread may call.</summary>
public interface ICrashReportService
{
    void Report(Exception exception);

    /// <summary>Leaves a line that the next report takes along.</summary>
    void AddLine(string text);

    /// <summary>Describes the player or the device in all later reports.</summary>
    void SetKey(string key, string value);
}
