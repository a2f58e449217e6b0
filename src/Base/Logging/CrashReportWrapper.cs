using MAVRO.Base.Http;
using MAVRO.Engine.Device;
using MAVRO.Platform.Reporting;

namespace MAVRO.Base.Logging;

/// <summary>Where the whole program reports faults that it survived. What comes before the service is ready, or before the player's word is known, waits in memory. Any thread may call.</summary>
public static class CrashReportWrapper
{
    public const string CrashlyticsRegionKey = "region_code", CrashlyticsNetworkType = "network_type", CrashlyticsPlatformKey = "platform", CrashlyticsLanguageKey = "language",
        CrashlyticsUserIdKey = "vantor_user_id", CrashlyticsHasCloudSave = "has_cloud_save", CrashlyticsProfileIdKey = "vantor_profile_id";
    private const int MostWaiting = 1000;

    private static readonly Lock _gate = new();
    private static readonly List<CrashReportActionWrapper> _afterInit = [];
    private static volatile Word _word;

    /// <summary>None until the service has started.</summary>
    public static ICrashReportService? Service { get; set; }

    /// <summary>Is told what describes player and device as well. None until it can be used.</summary>
    public static IAnalyticsService? Analytics { get; set; }

    private static ICrashReportService? Ready => _word == Word.Yes ? Service : null;

    public static void LogVantorException(string message, Exception exception)
    {
        var wrapped = new VantorException(message, exception, extraSkipFrames: 1);
        if (!LockedDisk.Tell(exception)) EngineLog.Error($"Last Exception Stack: {exception}");
        LogException(wrapped);
    }

    public static void LogVantorException(string message)
    {
        var wrapped = new VantorException(message, extraSkipFrames: 1);
        EngineLog.Error(message);
        LogException(wrapped);
    }

    public static void LogException(Exception exception) => Pass(new() { Exception = exception });

    /// <summary>Leaves a line that the next report takes along.</summary>
    public static void Log(string message) => Pass(new() { Log = message });

    /// <summary>Describes the player or the device in all later reports.</summary>
    public static void SetCustomKey(string? key, string? value)
    {
        if (!string.IsNullOrEmpty(key) && !string.IsNullOrEmpty(value)) Pass(new() { Key = new(key, value) });
    }

    public static void SetPlatform(string platform) => SetCustomKey(CrashlyticsPlatformKey, platform);
    public static void SetRegion(string region) => SetCustomKey(CrashlyticsRegionKey, region);
    public static void SetLanguage(string culture) => SetCustomKey(CrashlyticsLanguageKey, culture);
    public static void SetProfileId(string profileId) => SetCustomKey(CrashlyticsProfileIdKey, profileId);

    public static void SetNetworkType(NetworkStatus status) => SetCustomKey(CrashlyticsNetworkType, status switch
    {
        NetworkStatus.ConnectedToData => "data",
        NetworkStatus.ConnectedToWIFI => "wifi",
        _ => "offline"
    });

    public static void SetAuthID(string? userId, bool isConnectedToProviders)
    {
        if (string.IsNullOrEmpty(userId)) return;
        SetCustomKey(CrashlyticsUserIdKey, userId);
        if (isConnectedToProviders) SetCustomKey(CrashlyticsHasCloudSave, "true");
    }

    /// <summary>Faults of a player who doesn't agree are forgotten. Only what describes player and device is kept, in memory, should they change their mind.</summary>
    public static void SetConsent(bool isGiven)
    {
        lock (_gate)
        {
            _word = isGiven ? Word.Yes : Word.No;
            if (!isGiven) _afterInit.RemoveAll(waiting => waiting.Key.Key == null);
        }
        AfterInit();
    }

    /// <summary>Hands over what has waited, in the order of its making. Without a service, or the player's consent, it goes on waiting.</summary>
    public static void AfterInit()
    {
        if (Ready is not { } service) return;
        lock (_gate)
        {
            foreach (var waiting in _afterInit.OrderBy(entry => entry.Date)) waiting.Send(service);
            _afterInit.Clear();
        }
    }

    private static void Pass(CrashReportActionWrapper report)
    {
        if (Ready is { } service)
        {
            report.Send(service);
            return;
        }
        lock (_gate)
        {
            if (Ready is { } justStarted)
            {
                report.Send(justStarted);
                return;
            }
            if (_word == Word.No && report.Key.Key == null) return;
            // The keys say who is speaking, so the oldest of the others goes first.
            if (_afterInit.Count == MostWaiting) _afterInit.RemoveAt(Math.Max(0, _afterInit.FindIndex(waiting => waiting.Key.Key == null)));
            _afterInit.Add(report);
        }
    }

    /// <summary>Whether the player agrees to reports. None: not asked yet.</summary>
    private enum Word { None, Yes, No }
}
