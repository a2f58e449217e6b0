namespace MAVRO.Analytics;

/// <summary>Kept in a file of its own: it belongs to the device, not to the profile.</summary>
public sealed class AnalyticsSampleConfiguration
{
    public bool DidSampleRun;

    /// <summary>0 to 98, drawn once.</summary>
    public int SampleValue;
    public bool IsIAPConverted;

    public void Clear() => (DidSampleRun, SampleValue, IsIAPConverted) = (false, 0, false);
}

/// <summary>The numbers by which others know this device.</summary>
public sealed class AnalyticsIdentifiers
{
    public string? IDFV;
    public string? IDFA;
    public bool IDFASupported;
    public bool IDFAEnabled;
    public string? IDFAError;

    /// <summary>The answer is there, and nobody will ask again.</summary>
    public bool Ready;
}
