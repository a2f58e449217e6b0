/*
 * Gates analytics events by a switch and by a sample number drawn for this device, and leaves the
 * sending itself to the subclass. Initialize loads the sample state from its file or imports it
 * from the preferences, and has to run before GetSample, which draws and saves a number when none
 * was drawn. EnableCollection passes the sample and the paid flag to the subclass and sets
 * IsEnabled, which LogEvent and LogSampledEvent check. RequestIDFA runs beside this and fills the
 * identifiers, and its callback ends the wait.
 */
using System.Globalization;
using System.Text;
using MAVRO.Analytics.Events;
using MAVRO.Base;
using MAVRO.Base.Ads;
using MAVRO.Base.Json;
using MAVRO.Base.Logging;
using MAVRO.Base.Storage;
using MAVRO.Engine.Device;

namespace MAVRO.Analytics;

/// <summary>Decides which events are sent, and remembers what that depends on.</summary>
public abstract class AbstractAnalyticsImplementation(FileStorage storage)
{
    public const string LegacySampledValueKey = "sampledValueKey", LegacyDidSampleRun = "didSampleRun", LegacyIapConvertedKey = "IapConverted";
    public const string SampleDataFile = "sample_data.json";

    /// <summary>Players up to here tell more than the others.</summary>
    private const int LargestSample = 25;
    private static readonly TimeSpan _longestWait = TimeSpan.FromSeconds(5);

    private readonly AnalyticsIdentifiers _analyticsIdentifiers = new();
    private AnalyticsSampleConfiguration _sampleConfiguration = new();
    /// <summary>
    /// The bar that IsSampled compares with, not the number drawn for the device, which sits in
    /// _sampleConfiguration. At 25 a threshold of 40 fails unless the player has paid; once
    /// SetSampleValue has set 100, every draw from 0 to 98 passes.
    /// </summary>
    private int _sampleValue = LargestSample;
    private TaskCompletionSource<string>? _idfaCompletionTask;

    public bool IsEnabled { get; protected set; }
    public bool IsIAPConverted => _sampleConfiguration.IsIAPConverted;
    /// <summary>
    /// Of the 99 possible draws, the 26 from 0 to 25 pass. Merely reading this can draw and save a
    /// number through GetSample.
    /// </summary>
    public bool IsInternallySampled => GetSample() <= LargestSample;

    public void Initialize()
    {
        if (storage.Exists(SampleDataFile)) ReadSample();
        else ImportSample(Stage.Current.Part<Preferences>());
    }

    /// <summary>
    /// The stored sample stays as it is: sampledValue goes only to the subclass, while isConverted
    /// is both passed on and saved. IsEnabled is taken as given, without asking IsSampled.
    /// </summary>
    public void Configure(bool isEnabled, int sampledValue, bool isConverted)
    {
        SetSampledProperty(sampledValue);
        SetIapConverted(isConverted);
        IsEnabled = isEnabled;
    }

    public void SetSampleValue(int value) => _sampleValue = value;

    public void LogEvent(AnalyticsDataEvent data, bool force)
    {
        if (IsEnabled || force) LogEventInternal(data);
    }

    public void LogSampledEvent(AnalyticsDataEvent data)
    {
        if (IsEnabled && IsInternallySampled) LogEventInternal(data);
    }

    /// <summary>Whoever has paid always counts.</summary>
    public bool IsSampled(int threshold) => IsIAPConverted || _sampleValue >= threshold;

    public void EnableCollection(bool isOn)
    {
        var sample = GetSample();
        SetSampledProperty(sample);
        SetIapConverted(IsIAPConverted);
        IsEnabled = isOn && IsSampled(sample);
        OnEnableCollection(isOn);
    }

    public int GetSample()
    {
        // Next leaves out its upper bound, so 98 is the highest draw. SetSample raises the flag
        // and saves, which keeps later calls from drawing again.
        if (!_sampleConfiguration.DidSampleRun) SetSample(Random.Shared.Next(99));
        return _sampleConfiguration.SampleValue;
    }

    public void SetSample(int value)
    {
        (_sampleConfiguration.DidSampleRun, _sampleConfiguration.SampleValue) = (true, value);
        SaveSample();
    }

    public void SetIapConverted(bool isConverted)
    {
        _sampleConfiguration.IsIAPConverted = isConverted;
        SetIAPConvertedProperty(isConverted);
        SaveSample();
    }

    public void ClearSample()
    {
        _sampleConfiguration.Clear();
        storage.Delete(SampleDataFile);
    }

    public AnalyticsIdentifiers GetIdentifiers() => _analyticsIdentifiers;

    /// <summary>Asks once. Whoever waits for an answer that doesn't come goes on without.</summary>
    public async Task RequestIDFA()
    {
        if (_analyticsIdentifiers.Ready) return;
        // Made before the request goes out, because the answer may come while that call is still
        // running. The callback would then find no task to complete, and the wait below would last
        // its full five seconds.
        _idfaCompletionTask = new();
        _analyticsIdentifiers.IDFV = Machine.Current.UniqueId;
        OnSetIDFV(_analyticsIdentifiers.IDFV);
        AdManager.Instance.RequestAdvertisingIdentifierAsync(OnIDFARequestResponse);
        // A timeout ends the wait and marks the identifiers ready, so later calls return at once.
        // An answer that comes after it still runs the callback and fills them in.
        try { await _idfaCompletionTask.Task.WaitAsync(_longestWait); }
        catch (TimeoutException) { (_analyticsIdentifiers.IDFASupported, _analyticsIdentifiers.Ready) = (false, true); }
    }

    public void OnIDFARequestResponse(string advertisingId, bool isTrackingEnabled, string error)
    {
        _analyticsIdentifiers.IDFA = advertisingId;
        _analyticsIdentifiers.IDFAEnabled = isTrackingEnabled;
        _analyticsIdentifiers.IDFAError = error;
        _analyticsIdentifiers.Ready = true;
        // Only an answer without an error hands the id to the subclass. An error that contains
        // "TimeoutException" is passed over, and others go to the crash report.
        if (string.IsNullOrEmpty(error))
            OnSetIDFA(advertisingId);
        else if (!error.Contains("TimeoutException", StringComparison.Ordinal))
            CrashReportWrapper.LogException(new VantorException("RequestAdvertisingIdentifierAsync error: " + error));
        _idfaCompletionTask?.TrySetResult(advertisingId);
    }

    public abstract void SetExperimentProperties(string experiment, string variant);

    /// <param name="hasConsent">Asked before anything is sent.</param>
    public abstract void SetConsent(Func<bool> hasConsent);
    protected abstract void OnSetIDFA(string? id);
    protected abstract void OnSetIDFV(string? id);
    protected abstract void SetSampledProperty(int value);
    protected abstract void SetIAPConvertedProperty(bool isConverted);
    protected abstract void LogEventInternal(AnalyticsDataEvent data);
    protected abstract void OnEnableCollection(bool isOn);

    private void ReadSample()
    {
        try
        {
            using var reader = new StreamReader(storage.ReadStream(SampleDataFile));
            _sampleConfiguration = JsonApi.Deserialize<AnalyticsSampleConfiguration>(reader.ReadToEnd()) ?? new();
        }
        catch (Exception e)
        {
            // The start goes on with a configuration that has no draw, so the next GetSample picks
            // a new number and writes the file again.
            CrashReportWrapper.LogVantorException("The analytics sample can't be read", e);
        }
    }

    /// <summary>Earlier versions kept it among the preferences, where being there was enough.</summary>
    private void ImportSample(Preferences preferences)
    {
        _sampleConfiguration.DidSampleRun = preferences.Has(LegacyDidSampleRun);
        _sampleConfiguration.SampleValue = preferences.GetInt(LegacySampledValueKey);
        _sampleConfiguration.IsIAPConverted = preferences.Has(LegacyIapConvertedKey);
        // Once the file is written, later starts take the ReadSample path and leave the
        // preferences alone.
        SaveSample();
    }

    /// <summary>A full disk must not stop a start or a purchase for the sake of counting.</summary>
    private void SaveSample()
    {
        try
        {
            var json = JsonApi.Serialize(_sampleConfiguration, typeof(AnalyticsSampleConfiguration))!;
            storage.WriteTransactional(SampleDataFile, new MemoryStream(Encoding.UTF8.GetBytes(json)));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            CrashReportWrapper.LogVantorException("The analytics sample can't be saved", e);
        }
    }

    protected static string ToText(int value) => value.ToString(CultureInfo.InvariantCulture);
}
