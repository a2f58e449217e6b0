using MAVRO.Accounts.Privacy;
using MAVRO.Analytics.Events;
using MAVRO.App.Core;
using MAVRO.App.StartUp;
using MAVRO.Base.Files;
using MAVRO.Base.Logging;
using MAVRO.Base.Storage;
using MAVRO.Base.Work;

namespace MAVRO.Analytics;

/// <summary>The one door through which all that is counted leaves the game. Nothing does unless the player has agreed.</summary>
public sealed class AnalyticsManager
{
    /// <summary>Above every player's sample value: all of them count.</summary>
    public const int DefaultSampling = 100;

    private readonly AbstractAnalyticsImplementation _implementation;
    private CancellationTokenSource? _cancellationToken;

    public AnalyticsManager() : this(Path.Combine(AppFolders.Persistent, "analytics")) { }

    /// <param name="folder">Remembers whether the player is one of those who tell more.</param>
    public AnalyticsManager(string folder) => _implementation = new FirebaseAnalyticsImplementation(new FileStorage(folder));

    /// <summary>Hears of every event, sent or not.</summary>
    public ListenerList<Action<AnalyticsDataEvent>> OnEvent { get; } = new();

    public bool IsEnabled => _implementation.IsEnabled;

    /// <summary>Goes on by itself until the service is ready.</summary>
    public async Task Initialize()
    {
        _implementation.Initialize();
        _implementation.SetSampleValue(DefaultSampling);
        _cancellationToken = new();
        await TryToInitialize(_cancellationToken.Token);
        AppCore.Network.OnChanged.Add(OnNetworkChanged);
    }

    /// <summary>From now on the player's word holds. Until it is known, events wait; those of a player who hasn't agreed are forgotten.</summary>
    public void FollowConsent(DataConsentModel consent)
    {
        Follow();
        consent.OnConsentStatusChanged.Add(Follow);

        void Follow()
        {
            _implementation.SetConsent(() => consent.IsConsentGiven);
            CrashReportWrapper.SetConsent(consent.IsConsentGiven);
        }
    }

    /// <param name="force">Sends it even while collection hasn't been enabled yet.</param>
    public void LogEvent(AnalyticsDataEvent data, bool force = false)
    {
        OnEvent.Raise(data);
        _implementation.LogEvent(data, force);
    }

    /// <summary>For what is enough to know of every fourth player.</summary>
    public void LogSampledEvent(AnalyticsDataEvent data)
    {
        OnEvent.Raise(data);
        _implementation.LogSampledEvent(data);
    }

    public void Configure(bool isEnabled, int sampledValue, bool isConverted) => _implementation.Configure(isEnabled, sampledValue, isConverted);
    public int GetSample() => _implementation.GetSample();

    /// <summary>The player has paid real money once.</summary>
    public bool GetIapConverted() => _implementation.IsIAPConverted;
    public AnalyticsIdentifiers GetIdentifiers() => _implementation.GetIdentifiers();
    public void SetExperimentProperties(string experiment, string variant) => _implementation.SetExperimentProperties(experiment, variant);
    public void ClearSample() => _implementation.ClearSample();
    public Task RequestAdvertisingId() => _implementation.RequestIDFA();

    private void OnNetworkChanged(bool isAvailable)
    {
        if (!isAvailable) return;
        _cancellationToken?.Cancel();
        _cancellationToken = new();
        TryToInitialize(_cancellationToken.Token).LetGo();
    }

    private async Task TryToInitialize(CancellationToken cancellation)
    {
        try
        {
            while (!FirebaseInitHelper.Initialized) await Task.Yield();
            await Task.Yield();
            cancellation.ThrowIfCancellationRequested();
            _implementation.EnableCollection(FirebaseInitHelper.IsFirebaseAvailable);
        }
        catch (OperationCanceledException)
        {
            EngineLog.Info("Analytics Initialization Cancelled");
        }
        catch (Exception e)
        {
            EngineLog.Error("Failed to Initialize Analytics: " + e.Message);
        }
    }
}
