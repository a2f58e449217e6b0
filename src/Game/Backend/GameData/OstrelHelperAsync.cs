using MAVRO.Analytics.Reports;
using MAVRO.App.Core;
using MAVRO.Backend.Ostrel;
using MAVRO.Backend.Services;
using MAVRO.Core.Configuration;
using MAVRO.Core.Files;
using MAVRO.Core.Http;
using MAVRO.Core.Json;
using MAVRO.Core.Logging;
using MAVRO.Platform.Backend;
using Convert = MAVRO.Core.Storage.Convert;
using TimeoutException = MAVRO.Core.Http.TimeoutException;

namespace MAVRO.Backend.GameData;

public enum GameDataStatus { Loading, Ready, Failed }

public enum GameDataFailure { None, NullData, NullField, NullKey, Empty }

/// <summary>
/// Brings the game data at the start: finds the client manifest, fetches newer data where there is any, reads it on the thread pool
/// and puts it in place. The start asks <see cref="DataStatus"/> once a frame; it always ends in ready or failed.
/// </summary>
public sealed class OstrelHelperAsync
{
    /// <summary>The backend of the game among the services of the manifest.</summary>
    private const string MetaService = "vantor-prod";

    private static readonly Lazy<OstrelHelperAsync> _instance = new(() => new());

    private readonly Log _logger = new(LogChannels.Engine("ostrel", LogLevel.Error | LogLevel.Warning));
    private readonly CancellationToken _never = CancellationToken.None;
    private DefaultOstrelService _service = null!;
    private JsonDict? _gamedataObjects;
    private bool _dataUpdatedNeeded;
    private volatile GameDataStatus _dataStatus;

    public static OstrelHelperAsync Instance => _instance.Value;

    public HttpClient? HttpClient { get; private set; }
    public ClientManifest? Manifest { get; private set; }
    public bool DataVersionFileLoaded { get; private set; }
    public GameDataStatus DataStatus => _dataStatus;
    public GameDataFailure DataFailure { get; private set; }

    /// <summary>That of the data that is loaded.</summary>
    public ClientExperiment Experiment { get; private set; } = ClientExperiment.Default;
    public ClientManifestOverrideHandler ClientManifestOverrideHandler { get; } = new();

    /// <summary>Where the game's backend is; none where the manifest names none.</summary>
    public string? MetaServiceUrl => Manifest?.Services?.GetValueOrDefault(MetaService);

    public void Initialize(HttpClient httpClient)
    {
        HttpClient = httpClient;
        var settings = Settings.Fetch<DefaultOstrelSettings>();
        settings.UseEncryption = AppCore.EncryptionSupported;
        var shipped = new ShippedGameData(Path.Combine(AppFolders.Shipped, "gamedata"), settings.MakeClientIdentifier(), new Dictionary<string, string> { [MetaService] = LocalBackend.AddressOf("meta") });
        Initialize(DefaultOstrelBuilder.FromSettings(settings, _logger, new HttpRequester(_logger, httpClient), shipped.Open));
    }

    internal void Initialize(DefaultOstrelService service) => _service = service;

    /// <summary>Finds the client manifest: the service's, else the one on the device.</summary>
    public Task SetupManifest(string? experiment, string? variant) => Task.Run(() => SetupClientManifest(experiment, variant));

    /// <summary>Loads the data on the thread pool. Ask <see cref="DataStatus"/> how it went.</summary>
    public void StartGameDataLoading() => Task.Run(async () =>
    {
        try { await LoadInitialGameData(); }
        catch (Exception e)
        {
            CrashReportWrapper.LogVantorException("GameData Initialization Exception", e);
            SetDataFailure(GameDataFailure.NullData);
        }
    });

    /// <summary>Puts the data of the first load in place. None where it cannot be used, which is reported.</summary>
    public VantorGameData? DeserializedAndApplyFirstTimeData() => DeserializeAndApply(_gamedataObjects ?? []);

    public async Task<VantorGameData?> ReloadAndApplyGameData() => await LoadGameData() is { } objects ? DeserializeAndApply(await ParseRawData(objects)) : null;

    public string? GetGameDataHash() => _service.GamedataLoaded?.Key;

    /// <summary>What is loaded, in words for people.</summary>
    public GamedataReferenceIdentifier GetGamedataReferenceIdentifier() =>
        new(GetGameDataHash() ?? $"{GamedataReferenceIdentifier.DefaultBranch}/{AppCore.Version}", AppCore.Version);

    internal async Task SetupClientManifest(string? experiment, string? variant)
    {
        try
        {
            await _service.SetExperiment(new(experiment, variant), _never);
            (Manifest, _dataUpdatedNeeded) = await _service.UpdateManifest(_never);
        }
        catch (Exception)
        {
            Manifest = await _service.LoadManifest(_never); // the usual way without a network
        }
        AppServices.Instance.SetupEndpoint(MetaServiceUrl);
        DataVersionFileLoaded = true;
    }

    internal async Task LoadInitialGameData()
    {
        if (_dataUpdatedNeeded) await TryToUpdate();
        if (await LoadGameData() is not { } objects)
        {
            Fail(GameDataFailure.NullData, "Null Data Set");
            return;
        }
        var documents = await ParseRawData(objects);
        if (documents.Count == 0)
        {
            Fail(GameDataFailure.Empty, "Empty GameDataObjects");
            return;
        }
        if (documents.FirstOrDefault(document => document.Value == null) is { Key: { } broken })
        {
            Fail(GameDataFailure.NullField, "null entry value for key " + broken);
            return;
        }
        _gamedataObjects = documents;
        _dataStatus = GameDataStatus.Ready;
    }

    private async Task TryToUpdate()
    {
        try
        {
            await _service.StageGamedataUpdate(_never);
            await _service.ApplyGamedataUpdate(_never);
        }
        catch (Exception e) when (e is OperationCanceledException or TimeoutException) { _logger.Warning(e.ToString()); }
        catch (Exception e) { CrashReportWrapper.LogVantorException("[OstrelHelperAsync::LoadBackground] - Default Exception", e); }
    }

    /// <summary>Data that is gone or broken on the device is given up step by step, down to what came with the program.</summary>
    private async Task<GamedataObjects?> LoadGameData()
    {
        try { return await _service.LoadGamedata(_never); }
        catch (Exception e) when (e is NetworkException) { _logger.Error(e.ToString()); }
        catch (Exception e) { CrashReportWrapper.LogVantorException($"[OstrelHelperAsync::LoadGameData] - {(e is NotfoundException ? "Not Found" : "Default")} Exception", e); }

        await _service.ClearExperiment(_never);
        await _service.ClearOverride(_never);
        try { return await _service.LoadGamedata(_never); }
        catch (Exception e) { _logger.Error(e.ToString()); }

        await _service.ClearPinned(_never);
        return await _service.LoadGamedata(_never);
    }

    private async Task<JsonDict> ParseRawData(GamedataObjects objects)
    {
        using (objects)
        {
            JsonApi.PrepareReflectionForSerialization(typeof(VantorGameData));
            var reading = Enumerable.Range(0, objects.Length).Select(i => Task.Run(() => JsonApi.DeserializeDom(Convert.ToString(objects[i].Stream, leaveOpen: false)))).ToArray();
            var read = await Task.WhenAll(reading);
            var documents = new JsonDict(read.Length);
            for (var i = 0; i < read.Length; i++) documents[objects[i].Identifier.Name] = read[i];
            Experiment = _service.ExperimentLoaded ?? ClientExperiment.Default;
            return documents;
        }
    }

    private VantorGameData? DeserializeAndApply(JsonDict documents)
    {
        var root = JsonApi.ReflectionDeserializeDom<VantorGameData>(documents);
        if (root == null || root.HasNullData())
        {
            _logger.ErrorFormat("Raw Dict Entries: {0}", string.Join(", ", documents.Keys));
            CrashReportWrapper.LogVantorException("GameData Initialization Exception: DeserializeData Failed - Null Fields");
            return null;
        }
        GameDataManager.Instance.SetDataObject(root, GetGameDataHash() ?? "", !string.IsNullOrEmpty(MetaServiceUrl));
        return root;
    }

    private void Fail(GameDataFailure failure, string message)
    {
        CrashReportWrapper.LogVantorException("GameData Initialization Exception: " + message);
        SetDataFailure(failure);
    }

    private void SetDataFailure(GameDataFailure failure) => (DataFailure, _dataStatus) = (failure, GameDataStatus.Failed);
}
