/*
 * Passes analytics events to Firebase once the service is there and the player's consent is known.
 * Until then they wait on a stack, up to a limit. SetConsent and OnEnableCollection empty that
 * stack: with consent everything is sent, after a refusal only anonymous events are, without their
 * id. Consent is kept as a function and asked again for each event, so a changed answer counts
 * from the next one on.
 */
using System.Collections.Concurrent;
using MAVRO.Analytics.Events;
using MAVRO.App.StartUp;
using MAVRO.Base.Storage;

namespace MAVRO.Analytics;

/// <summary>Hands events to the service. What comes before it is ready, or before the player's word is known, waits.</summary>
public sealed class FirebaseAnalyticsImplementation(FileStorage storage) : AbstractAnalyticsImplementation(storage)
{
    public const string IDFA = "IDFA", IDFV = "vendor_id", SampledValue = "sampled_value", IapConverted = "iap_converted";
    public const string Experiment = "experiment", Variant = "variant", DEFAULT_EXPERIMENT = "default", DEFAULT_VARIANT = "default";
    private const int MostWaiting = 1000;

    /// <summary>Copies: whoever raised an event may use it again at once.</summary>
    private readonly ConcurrentStack<(string Name, KeyValuePair<string, object?>[] Parameters, bool IsAnonymous)> _enqueuedEvents = [];
    /// <summary>
    /// Null means not yet known, which is different from a refusal: then events wait. Volatile, so
    /// that a thread that logs sees what another has set.
    /// </summary>
    private volatile Func<bool>? _hasConsent;

    public override void SetConsent(Func<bool> hasConsent)
    {
        // Must be set before OnEnableCollection, which reads it.
        _hasConsent = hasConsent;
        // After a refusal the stack is emptied here: anonymous events go out and the others are
        // dropped. With consent the loop doesn't start, and the next call sends them.
        while (!hasConsent() && _enqueuedEvents.TryPop(out var waiting))
            if (waiting.IsAnonymous) LogAnonymously(waiting.Name, waiting.Parameters);
        // Also needed after a refusal, as it turns the service's collection off.
        OnEnableCollection(IsEnabled);
    }

    public override void SetExperimentProperties(string experiment, string variant)
    {
        if (!FirebaseInitHelper.IsFirebaseAvailable) return;
        SetProperty(Experiment, experiment);
        SetProperty(Variant, variant);
        // Any experiment but the default one switches analytics on. It is never switched off here.
        if (experiment != DEFAULT_EXPERIMENT) IsEnabled = true;
    }

    protected override void OnSetIDFA(string? id) => SetProperty(IDFA, id);
    protected override void OnSetIDFV(string? id) => SetProperty(IDFV, id);
    protected override void SetSampledProperty(int value) => SetProperty(SampledValue, ToText(value));
    protected override void SetIAPConvertedProperty(bool isConverted) => SetProperty(IapConverted, isConverted ? "True" : "False");

    /// <summary>
    /// Refusal is looked at first, so nothing is queued after it. An event waits if consent is
    /// unknown or the service is missing; once 1000 are waiting, further ones are dropped and the
    /// older ones kept.
    /// </summary>
    protected override void LogEventInternal(AnalyticsDataEvent data)
    {
        if (_hasConsent is { } hasConsent && !hasConsent())
        {
            if (data.IsAnonymous) LogAnonymously(data.Name, data.GetParameters());
        }
        else if (_hasConsent != null && FirebaseInitHelper.Analytics is { } service) service.LogEvent(data.Name, data.GetParameters());
        else if (_enqueuedEvents.Count < MostWaiting) _enqueuedEvents.Push((data.Name, data.GetParameters(), data.IsAnonymous));
    }

    /// <summary>Sends what has waited, the newest first.</summary>
    protected override void OnEnableCollection(bool isOn)
    {
        // Leaves before anything is popped, so events go on waiting for the service.
        if (FirebaseInitHelper.Analytics is not { } service) return;
        // Unknown consent gives null, which is not true, so it counts as no here.
        var isCollecting = isOn && _hasConsent?.Invoke() == true;
        service.SetCollection(isCollecting);
        while (isCollecting && _enqueuedEvents.TryPop(out var waiting)) service.LogEvent(waiting.Name, waiting.Parameters);
    }

    /// <summary>
    /// Works on a filtered copy, so the array passed in keeps its event id.
    /// </summary>
    private static void LogAnonymously(string name, KeyValuePair<string, object?>[] parameters) =>
        FirebaseInitHelper.Analytics?.LogAnonymousEvent(name, Array.FindAll(parameters, parameter => parameter.Key != AnalyticsDataEvent.EventID));

    private static void SetProperty(string name, string? value)
    {
        // Null or empty is skipped, so a property set earlier keeps its value and is not cleared.
        if (!string.IsNullOrEmpty(value)) FirebaseInitHelper.Analytics?.SetUserProperty(name, value);
    }
}
