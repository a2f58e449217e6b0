/*
 * Starts analytics, crash reports and remote settings, and holds the result in static state for
 * the rest of the program. OnCreated takes the services from the platform and lets Begin run
 * without waiting. Begin asks each service through Ask, which turns a timeout or exception into a
 * fallback value, so a failing service doesn't stop the start. BootstrapOstrel polls Initialized
 * and then reads the experiment, which is why that flag is set on failure too.
 */
using MAVRO.Base.Logging;
using MAVRO.Base.Work;
using MAVRO.Platform;
using MAVRO.Platform.Reporting;

namespace MAVRO.App.StartUp;

/// <summary>Starts the services that take reports. Until one is ready, what is reported waits.</summary>
public sealed class FirebaseInitHelper : Component
{
    private const string EXPERIMENT_KEY = "experiment", VARIANT_KEY = "variant", DEFAULT_EXPERIMENT = "default", DEFAULT_VARIANT = "default";

    /// <summary>For each answer. The start waits for them.</summary>
    private static readonly TimeSpan _longestWait = TimeSpan.FromSeconds(5);

    private static IRemoteSettings? _settings;

    /// <summary>The start is over, well or badly.</summary>
    public static bool Initialized { get; private set; }
    public static ServiceStatus FirebaseStatus { get; private set; }
    public static bool IsFirebaseAvailable => Analytics != null;

    /// <summary>None until it can be used.</summary>
    public static IAnalyticsService? Analytics { get => CrashReportWrapper.Analytics; private set => CrashReportWrapper.Analytics = value; }

    public static async Task Begin(IAnalyticsService analytics, ICrashReportService crashReports, IRemoteSettings settings)
    {
        Initialized = false;
        Analytics = null;
        CrashReportWrapper.Service = null;
        _settings = settings;
        settings.SetDefaults(new Dictionary<string, string> { [EXPERIMENT_KEY] = DEFAULT_EXPERIMENT, [VARIANT_KEY] = DEFAULT_VARIANT });
        // With two questions of up to five seconds each, Initialized can take about ten seconds.
        FirebaseStatus = await Ask(analytics.StartAsync, ServiceStatus.Failed);
        var isAvailable = FirebaseStatus == ServiceStatus.Available;
        // Settings are fetched if analytics started. A failed fetch is logged but leaves the
        // services available.
        if (!isAvailable) CrashReportWrapper.Log("Firebase init failed. Status: " + FirebaseStatus);
        else if (!await Ask(settings.FetchAsync, otherwise: false)) CrashReportWrapper.Log("Firebase RemoteConfig FetchAsync failed. Status: " + ServiceStatus.Failed);
        // Published after the fetch has ended, so whoever sees IsFirebaseAvailable doesn't read
        // the settings halfway through it.
        if (isAvailable) (Analytics, CrashReportWrapper.Service) = (analytics, crashReports);
        Initialized = true;
        CrashReportWrapper.AfterInit();
    }

    /// <summary>Which version of the game data this player is to try.</summary>
    public static (string Experiment, string Variant) GetExperimentFromRemoteConfig() =>
        IsFirebaseAvailable ? (_settings!.Get(EXPERIMENT_KEY), _settings.Get(VARIANT_KEY)) : (DEFAULT_EXPERIMENT, DEFAULT_VARIANT);

    protected override void OnCreated()
    {
        var services = Stage.Current.Part<PlatformServices>();
        Begin(services.Analytics, services.CrashReports, services.RemoteSettings).LetGo();
    }

    private static async Task<T> Ask<T>(Func<Task<T>> service, T otherwise)
    {
        // The call itself is inside the try, so an exception thrown before a task exists is caught
        // as well. A timeout ends the waiting, not the service's own work.
        try { return await service().WaitAsync(_longestWait); }
        catch (Exception e)
        {
            CrashReportWrapper.LogVantorException("A service for reports didn't start", e);
            return otherwise;
        }
    }
}
