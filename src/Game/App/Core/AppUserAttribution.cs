using MAVRO.Analytics.Attribution;
using MAVRO.App.StartUp;
using MAVRO.Base.Json;
using MAVRO.Base.Logging;
using MAVRO.Engine.Device;
using MAVRO.Platform.Reporting;

namespace MAVRO.App.Core;

/// <summary>What came with the links that opened the game, for whoever knows what to do with it: codes, popups. Lives until the program ends.</summary>
public sealed class AppUserAttribution
{
    public const string PrefsDidRegister = "did_register", FirebaseStatusDisabledEventName = "firebase_disabled", FirebaseStatusParamName = "status";

    /// <summary>Holds more of the same.</summary>
    private const string AttributionSdkPassThroughKey = "_p";

    /// <summary>Links come from anywhere. What is longer than any of ours is left out.</summary>
    private const int LongestKey = 100, LongestValue = 1000, LongestPassThrough = 8000;

    private readonly Log _logger = new(LogChannels.Engine("UserAttribution", LogLevel.All));
    private Dictionary<string, string>? _attributionData;
    private SynchronizationContext? _mainThread;

    public ListenerList<Action> OnAttributionReceived { get; } = new();

    private static UserAttributionManager Library => UserAttributionManager.Instance;

    /// <summary>Tries again whenever the network comes back, until the service has started.</summary>
    public void Initialize()
    {
        _mainThread = SynchronizationContext.Current;
        AppCore.Network.OnChanged.Add(OnNetworkChanged);
        Library.OnReceivedAttributionData.Add(OnUserAttributionDataReceived);
        TryToInitialize();
    }

    public void TryToInitialize()
    {
        if (Library.IsInitialized) return;
        var profile = AppManagers.Profiles.Current;
        try
        {
            Library.Initialize(_logger, new(profile.Identity.ProfileID, profile.DataConsent.IsConsentGiven));
            Library.TrackLogin();
            ReportRegistration(Stage.Current.Part<Preferences>());
            if (FirebaseInitHelper.FirebaseStatus != ServiceStatus.Available)
            {
                var details = new Dictionary<string, string> { [FirebaseStatusParamName] = FirebaseInitHelper.FirebaseStatus.ToString() };
                Library.TrackEvent(FirebaseStatusDisabledEventName, details);
            }
        }
        catch (UserAttributionInitException e) { _logger.Error($"There was an exception while initializing UserAttribution: {e.Message}"); }
        if (Library.ApplicationLaunchAttributionData is { } launch) OnUserAttributionDataReceived(launch);
    }

    public void SetUserConsent(bool isGiven)
    {
        if (Library.IsInitialized) Library.SetGDPRConsent(isGiven);
    }

    /// <summary>Any thread may bring it.</summary>
    public void OnTokenReceived(string? token)
    {
        if (string.IsNullOrEmpty(token)) return;
        if (_mainThread == null || _mainThread == SynchronizationContext.Current) Library.SetUninstallToken(token);
        else _mainThread.Post(_ => Library.SetUninstallToken(token), null);
    }

    /// <summary>Only web pages: anything else could start programs.</summary>
    public bool CanOpenUrl(string address) => WebLinks.MakeSafe(address) != null;

    /// <inheritdoc cref="CanOpenUrl"/>
    public Task<bool> OpenUrl(string address) => Task.FromResult(Stage.Current.Part<WebLinks>().Open(address));

    /// <summary>Hears at once if something has come already.</summary>
    public void RegisterToAttributionReceived(Action callback)
    {
        OnAttributionReceived.Add(callback);
        if (_attributionData != null) callback();
    }

    public bool HasAttribution(string key) => _attributionData?.ContainsKey(key) == true;

    public bool TryGetAttribution(string key, out string? value)
    {
        value = _attributionData?.GetValueOrDefault(key);
        return value != null;
    }

    /// <summary>It has been seen to.</summary>
    public void ClearAttribution(string key) => _attributionData?.Remove(key);
    public void ClearAttributionData() => _attributionData = [];

    /// <summary>As if a link had brought nothing but this.</summary>
    public void FakeTrigger(IReadOnlyDictionary<string, string> data)
    {
        ClearAttributionData();
        OnUserAttributionDataReceived(data);
    }

    public void OnUserAttributionDataReceived(IReadOnlyDictionary<string, string> data)
    {
        _attributionData ??= [];
        foreach (var (key, value) in data)
            if (IsOfUse(key, value)) _attributionData[key] = value;
        if (TryGetAttribution(AttributionSdkPassThroughKey, out var more) && Unpack(more!) is { } unpacked)
        {
            ClearAttribution(AttributionSdkPassThroughKey);
            foreach (var (key, value) in unpacked)
                if (IsOfUse(key, value)) _attributionData.TryAdd(key, value);
        }
        OnAttributionReceived.Raise();
    }

    private static bool IsOfUse(string key, string? value) =>
        key.Length <= LongestKey && value?.Length <= (key == AttributionSdkPassThroughKey ? LongestPassThrough : LongestValue);

    /// <summary>None if it isn't what it should be: then it stays as it came.</summary>
    private static Dictionary<string, string>? Unpack(string text)
    {
        try { return JsonApi.Deserialize<Dictionary<string, string>>(Uri.UnescapeDataString(text)); }
        catch (Exception) { return null; } // anybody can write a link
    }

    private static void ReportRegistration(Preferences preferences)
    {
        if (preferences.GetInt(PrefsDidRegister) != 1) return;
        preferences.Set(PrefsDidRegister, 0);
        Library.TrackCompleteRegistration();
    }

    private void OnNetworkChanged(bool isAvailable)
    {
        if (isAvailable) TryToInitialize();
    }
}
