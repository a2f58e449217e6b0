using MAVRO.Analytics.Reports;
using MAVRO.Platform;
using MAVRO.Platform.Reporting;

namespace MAVRO.App.StartUp;

/// <summary>Starts the services that take reports. Until one is ready, what is reported waits.</summary>
public sealed class FirebaseInitHelper : Component
{
    /// <summary>The start is over, well or badly.</summary>
    public static bool Initialized { get; private set; }
    public static ServiceStatus FirebaseStatus { get; private set; }
    public static bool IsFirebaseAvailable => Analytics != null;

    /// <summary>None until it can be used.</summary>
    public static IAnalyticsService? Analytics { get; private set; }

    public static async Task Begin(IAnalyticsService analytics, ICrashReportService crashReports, IRemoteSettings settings)
    {
        (Initialized, Analytics, CrashReportWrapper.Service) = (false, null, null);
        FirebaseStatus = await Start(analytics);
        var isAvailable = FirebaseStatus == ServiceStatus.Available;
        if (!isAvailable) CrashReportWrapper.Log("Firebase init failed. Status: " + FirebaseStatus);
        else if (!await settings.FetchAsync()) CrashReportWrapper.Log("Firebase RemoteConfig FetchAsync failed. Status: " + ServiceStatus.Failed);
        if (isAvailable) (Analytics, CrashReportWrapper.Service) = (analytics, crashReports);
        Initialized = true;
        CrashReportWrapper.AfterInit();
    }

    protected override void OnCreated()
    {
        var services = Stage.Current.Part<PlatformServices>();
        _ = Begin(services.Analytics, services.CrashReports, services.RemoteSettings);
    }

    private static async Task<ServiceStatus> Start(IAnalyticsService analytics)
    {
        try { return await analytics.StartAsync(); }
        catch (Exception e)
        {
            CrashReportWrapper.LogVantorException("Reporting didn't start", e);
            return ServiceStatus.Failed;
        }
    }
}
