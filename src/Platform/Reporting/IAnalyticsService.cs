namespace MAVRO.Platform.Reporting;

public enum ServiceStatus { Available, Disabled, Missing, Outdated, Failed }

/// <summary>Collects what players do. Any thread may call.</summary>
public interface IAnalyticsService
{
    /// <summary>Finds out whether the service can be used. Until it says <see cref="ServiceStatus.Available"/>, nothing else may be called.</summary>
    Task<ServiceStatus> StartAsync();

    void SetCollection(bool isOn);

    /// <summary>Describes the player in all later events. Remembered, but told to nobody while collection is off.</summary>
    void SetUserProperty(string name, string value);

    /// <param name="parameters">In order; each value is a long, a double or a text, which may be none. Of two with one name the later counts.</param>
    void LogEvent(string name, IReadOnlyList<KeyValuePair<string, object?>> parameters);

    /// <summary>Also while collection is off, and with nothing that describes the player.</summary>
    void LogAnonymousEvent(string name, IReadOnlyList<KeyValuePair<string, object?>> parameters);
}
