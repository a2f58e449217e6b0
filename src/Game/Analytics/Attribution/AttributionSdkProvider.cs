using MAVRO.Base.Configuration;
using MAVRO.Base.Logging;
using MAVRO.Platform;
using MAVRO.Platform.Attribution;

namespace MAVRO.Analytics.Attribution;

/// <summary>The keys belong to a build, not to the code. Empty, the service knows no such game.</summary>
[Settings("user_attribution")]
public sealed class AttributionSdkConfiguration
{
    public string APIKey = "";
    public string APISecret = "";
    public bool Debug;
}

/// <summary>Hands everything to the service on the thread that started it, and nothing at all unless the player agrees.</summary>
public sealed class AttributionSdkProvider(Log logger) : BaseProvider(logger)
{
    public const int AttributionSdkSessionTimeoutInSec = 12 * 3600;

    private IAttributionService? _service;
    private SynchronizationContext? _mainThread;
    private int _initThreadManagedId;

    public override bool IsValidInstance() => true;

    public override void SetGDPRConsent(bool isGiven)
    {
        if (!IsOnStartThread) throw new InvalidOperationException("API called on a different thread. This is not supported.");
        base.SetGDPRConsent(isGiven);
        if (isGiven) _service!.ResumeTracking();
        else _service!.StopTracking();
    }

    public override void TrackEvent(string name, IReadOnlyDictionary<string, string>? data)
    {
        var details = (data ?? new Dictionary<string, string>()).ToDictionary(entry => entry.Key, object (entry) => entry.Value); // whoever raised it may use theirs again
        Track("send events", service => service.LogEvent(name, details));
    }

    public override void TrackIAP(decimal price, string currency) => Track("TrackIAP", service => service.LogRevenue(currency, (double)price));
    public override void TrackAdRevenue(AdRevenue revenue) => Track("TrackAdRevenue", service => service.LogAdRevenue(revenue));
    public override void SetServerUninstallToken(string token) => Track("set uninstall token", service => service.SetMessagingToken(token));

    protected override void InitializeInternal()
    {
        if (_service == null) StartService();
        IsInitialized = true;
    }

    private bool IsOnStartThread => Environment.CurrentManagedThreadId == _initThreadManagedId;

    private void StartService()
    {
        var (configuration, service) = (Settings.Fetch<AttributionSdkConfiguration>(), Stage.Current.Part<PlatformServices>().Attribution);
        (_initThreadManagedId, _mainThread) = (Environment.CurrentManagedThreadId, SynchronizationContext.Current);
        service.Start(new(configuration.APIKey, configuration.APISecret, configuration.Debug, AttributionSdkSessionTimeoutInSec, CurrentUser.UserID!));
        _service = service;
        SetGDPRConsent(HasGDPRConsent());
        service.RegisterForAdNetworks();
        service.ConversionValueChanged += OnConversionValueUpdated;
        if (service.ConversionValue is { } value) OnConversionValueUpdated(value);
    }

    private static void OnConversionValueUpdated(int value) => UserAttributionManager.Instance.OnReceivedConversionData.Raise(value);

    private void Track(string what, Action<IAttributionService> call)
    {
        if (_service is not { } service) return;
        if (!HasGDPRConsent()) Logger.Info($"Attribution SDK can not {what} because GDPR was not accepted. Ignoring!");
        else if (IsOnStartThread || _mainThread == null) call(service);
        else _mainThread.Post(_ => call(service), null);
    }
}
