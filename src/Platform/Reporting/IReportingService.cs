namespace MAVRO.Platform.Reporting;

public enum ServiceStatus { Available, Disabled, Missing, Outdated, Failed }

/// <summary>Collects what players do, and what went wrong. Any thread may call.</summary>
public interface IReportingService
{
    /// <summary>Finds out whether the service can be used. Nothing else may be called before it says <see cref="ServiceStatus.Available"/>.</summary>
    Task<ServiceStatus> StartAsync();

    void SetCollection(bool isOn);
    void SetUserProperty(string name, string value);

    /// <param name="parameters">In order; each value is a long, a double or a text.</param>
    void LogEvent(string name, IReadOnlyList<KeyValuePair<string, object>> parameters);

    /// <summary>A fault that the program survived.</summary>
    void ReportException(Exception exception);

    /// <summary>A line that the next report takes along.</summary>
    void AddBreadcrumb(string text);

    /// <summary>Describes the player or the device in all later reports.</summary>
    void SetKey(string key, string value);
}
