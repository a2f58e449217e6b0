/*
 * Turns calls into journal lines, or holds them back until they may be written. While collection
 * is off, user properties are only remembered and ordinary events are dropped; anonymous events,
 * keys and exceptions are written either way. Properties and lines each have their own lock, as
 * calls may come from any thread.
 */
namespace MAVRO.Platform.Reporting;

/// <summary>Notes events and faults on this machine. Events only while the player agrees to their collection.</summary>
public sealed class LocalReporting(Journal journal) : IAnalyticsService, ICrashReportService
{
    private const int MostLines = 50;

    private readonly Queue<string> _lines = [];
    private readonly Dictionary<string, string> _properties = [];
    /// <summary>
    /// Changed under the lock on _properties, but LogEvent reads it without one, hence volatile.
    /// </summary>
    private volatile bool _isCollecting;

    public Task<ServiceStatus> StartAsync() => Task.FromResult(ServiceStatus.Available);

    public void SetCollection(bool isOn)
    {
        // Held while writing too, so that a property set meanwhile on another thread is neither
        // missed nor noted twice.
        lock (_properties)
        {
            if (isOn && !_isCollecting)
                foreach (var (name, value) in _properties) journal.Write("property", (name, value));
            _isCollecting = isOn;
        }
    }

    public void SetUserProperty(string name, string value)
    {
        lock (_properties)
        {
            if (_properties.GetValueOrDefault(name) == value) return;
            _properties[name] = value;
            if (_isCollecting) journal.Write("property", (name, value));
        }
    }

    public void LogEvent(string name, IReadOnlyList<KeyValuePair<string, object?>> parameters)
    {
        if (_isCollecting) LogAnonymousEvent(name, parameters);
    }

    public void LogAnonymousEvent(string name, IReadOnlyList<KeyValuePair<string, object?>> parameters)
    {
        var byName = new Dictionary<string, object?>();
        foreach (var (key, value) in parameters) byName[key] = value;
        journal.Write("event", ("name", name), ("parameters", byName));
    }

    public void Report(Exception exception)
    {
        string[] before;
        lock (_lines)
        {
            before = [.. _lines];
            // A line goes into one report only; the next exception takes just what was added
            // since.
            _lines.Clear();
        }
        journal.Write("exception", ("text", exception.ToString()), ("before", before));
    }

    /// <summary>Kept in memory until a fault wants them.</summary>
    public void AddLine(string text)
    {
        lock (_lines)
        {
            // The 51st line pushes out the oldest.
            if (_lines.Count == MostLines) _lines.Dequeue();
            _lines.Enqueue(text);
        }
    }

    public void SetKey(string key, string value) => journal.Write("key", (key, value));
}
