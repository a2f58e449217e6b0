/*
 * Forwards events, purchases and revenue to the platform's attribution service, which is tied to
 * the thread that ran StartService. Initialize stores the user and then starts the service once.
 * After that Track drops a call without consent, runs it at once on the start thread and otherwise
 * queues it for ConsumeNext, which runs as a step of the frame. Both ways end in
 * ConsumeTrackingData, where a record becomes a service call. Consent and the uninstall token are
 * not queued, and setting them from another thread throws.
 */
using System.Collections.Concurrent;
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

public sealed class AttributionSdkThreadException() : Exception("API called on a different thread. This is not supported.");

/// <summary>Hands everything to the service on the thread that started it, and nothing at all unless the player agrees.</summary>
public sealed class AttributionSdkProvider(Log logger) : BaseProvider(logger)
{
    public const int AttributionSdkSessionTimeoutInSec = 12 * 3600;

    private readonly ConcurrentQueue<TrackingData> _dataQueue = [];
    private IAttributionService? _service;
    private int _initThreadManagedId;

    private bool IsOnStartThread => Environment.CurrentManagedThreadId == _initThreadManagedId;

    public override bool IsValidInstance() => true;

    public override void SetGDPRConsent(bool isGiven)
    {
        if (!IsOnStartThread) throw new AttributionSdkThreadException();
        base.SetGDPRConsent(isGiven);
        if (isGiven) _service!.ResumeTracking();
        else _service!.StopTracking();
    }

    public override void TrackEvent(string name, IReadOnlyDictionary<string, string>? data)
    {
        // A copy: whoever raised it may use theirs again.
        var details = (data ?? new Dictionary<string, string>()).ToDictionary(entry => entry.Key, object (entry) => entry.Value);
        Track("send events", new EventData(name, details));
    }

    public override void TrackIAP(decimal price, string currency) => Track(nameof(TrackIAP), new IAPData(price, currency));

    public override void TrackCustomRevenue(string name, string currency, double amount, SoldProduct? product = null)
    {
        // Checked ahead of Track, so a missing currency fails in the caller's own stack, even
        // without consent, and not later in the queue, where it would only be logged.
        ArgumentNullException.ThrowIfNull(currency);
        Track(nameof(TrackCustomRevenue), new CustomRevenueData(name, currency, amount, product));
    }

    public override void TrackAdRevenue(AdRevenue revenue) => Track(nameof(TrackAdRevenue), new AdRevenueData(revenue));

    public override void SetServerUninstallToken(string token)
    {
        // Consent is asked first: without it a call from the wrong thread is logged and ignored,
        // and only with it does the thread check throw.
        if (!IsAllowedTo("set uninstall token")) return;
        if (!IsOnStartThread) throw new AttributionSdkThreadException();
        _service!.SetMessagingToken(token);
    }

    protected override void InitializeInternal()
    {
        if (_service == null) StartService();
        IsInitialized = true;
    }

    private void StartService()
    {
        var (configuration, service) = (Settings.Fetch<AttributionSdkConfiguration>(), Stage.Current.Part<PlatformServices>().Attribution);
        // Has to be set before SetGDPRConsent below, which throws when the current thread isn't
        // the stored one.
        _initThreadManagedId = Environment.CurrentManagedThreadId;
        service.Start(new(configuration.APIKey, configuration.APISecret, configuration.Debug, AttributionSdkSessionTimeoutInSec, CurrentUser.UserID!));
        // Kept only once Start has returned. After an exception the field stays null, so another
        // InitializeInternal starts over. SetGDPRConsent on the next line already uses it.
        _service = service;
        SetGDPRConsent(HasGDPRConsent());
        service.RegisterForAdNetworks();
        // Subscribed before the present value is read, so that a change between the two steps
        // isn't lost.
        service.ConversionValueChanged += OnConversionValueUpdated;
        if (service.ConversionValue is { } value) OnConversionValueUpdated(value);
        Stage.Current.Join(FrameStep.Updates, ConsumeNext);
    }

    private static void OnConversionValueUpdated(int value) => UserAttributionManager.Instance.OnReceivedConversionData.Raise(value);

    private bool IsAllowedTo(string what)
    {
        if (HasGDPRConsent()) return true;
        Logger.Info($"Attribution SDK can not {what} because GDPR was not accepted. Ignoring!");
        return false;
    }

    private void Track(string what, TrackingData data)
    {
        if (!IsAllowedTo(what)) return;
        if (IsOnStartThread) ConsumeTrackingData(data);
        else _dataQueue.Enqueue(data);
    }

    /// <summary>One a frame, so that many at once hold up none.</summary>
    private void ConsumeNext()
    {
        if (!_dataQueue.TryDequeue(out var data)) return;
        // The record has already left the queue, so a failed one is logged and not tried again. On
        // the direct path in Track the exception reaches the caller instead.
        try { ConsumeTrackingData(data); }
        catch (Exception e) { Logger.Exception(e); }
    }

    private void ConsumeTrackingData(TrackingData data)
    {
        // There is no default case: a new kind of TrackingData passes through without effect until
        // it gets a case here.
        switch (data)
        {
            case EventData named: _service!.LogEvent(named.EventName, named.EvData); break;
            case IAPData purchase: _service!.LogRevenue(purchase.Currency, (double)purchase.Price); break;
            case CustomRevenueData custom: _service!.LogCustomRevenue(custom.EventName, custom.Currency, custom.Amount, custom.Product); break;
            case AdRevenueData advert: _service!.LogAdRevenue(advert.Revenue); break;
        }
    }
}
