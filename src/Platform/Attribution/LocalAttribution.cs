/*
 * Writes attribution calls to the local journal instead of sending them. Nearly all calls end in
 * Note, which drops them unless Start or ResumeTracking has switched tracking on.
 */
using MAVRO.Platform.Reporting;

namespace MAVRO.Platform.Attribution;

/// <summary>Notes on this machine what an attribution service would have heard, and only while tracking is on.</summary>
public sealed class LocalAttribution(Journal journal) : IAttributionService
{
    /// <summary>
    /// Off at first, so whatever is logged before Start is lost.
    /// </summary>
    private bool _isTracking;

    public event Action<int>? ConversionValueChanged { add { } remove { } }

    public int? ConversionValue => null;

    /// <summary>
    /// Nothing is taken from the settings, so their keys don't reach the journal.
    /// </summary>
    public void Start(AttributionSettings settings) => _isTracking = true;
    public void SetUserId(string id) => Note("user", ("id", id));
    public void RegisterForAdNetworks() { }
    /// <summary>
    /// Calls made from now on are dropped, not kept for later.
    /// </summary>
    public void StopTracking() => _isTracking = false;
    public void ResumeTracking() => _isTracking = true;

    public void LogEvent(string name, IReadOnlyDictionary<string, object> details) => Note("event", ("name", name), ("details", details));
    public void LogRevenue(string currency, double amount) => Note("revenue", ("currency", currency), ("amount", amount));

    /// <summary>
    /// A missing product is still written, as a null detail.
    /// </summary>
    public void LogCustomRevenue(string name, string currency, double amount, SoldProduct? product = null) =>
        Note("revenue", ("name", name), ("currency", currency), ("amount", amount), ("product", product));

    public void LogAdRevenue(AdRevenue revenue) => Note("advert", ("revenue", revenue));
    public void SetMessagingToken(string token) => Note("token"); // the token itself is nobody's business

    private void Note(string what, params ReadOnlySpan<(string, object?)> details)
    {
        // The prefix sets these entries apart: LogEvent writes "attribution event".
        if (_isTracking) journal.Write("attribution " + what, details);
    }
}
