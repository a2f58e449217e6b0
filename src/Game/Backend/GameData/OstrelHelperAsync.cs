using MAVRO.App.Core;
using MAVRO.Backend.Ostrel;
using MAVRO.Backend.Services;
using MAVRO.Base.Configuration;
using MAVRO.Base.Files;
using MAVRO.Base.Http;
using MAVRO.Base.Json;
using MAVRO.Base.Logging;
using Convert = MAVRO.Base.Storage.Convert;
using TimeoutException = MAVRO.Base.Http.TimeoutException;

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
    internal const string MetaService = "vantor-prod";
    private const int MostMistakesTold = 5;

    private static readonly Lazy<OstrelHelperAsync> _instance = new(() => new());

    private readonly Log _logger = new(LogChannels.Engine("ostrel", LogLevel.Error | LogLevel.Warning));
    private readonly CancellationToken _never = CancellationToken.None;
    private DefaultOstrelService _service = null!;
    private JsonDict? _gamedataObjects;
    private VantorGameData? _firstRoot;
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
        var shipped = new ShippedGameData(Path.Combine(AppFolders.Shipped, "gamedata"), settings.MakeClientIdentifier(), BuiltInBackend.Services);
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
    public VantorGameData? DeserializedAndApplyFirstTimeData()
    {
        var (root, documents) = (Interlocked.Exchange(ref _firstRoot, null), Interlocked.Exchange(ref _gamedataObjects, null)); // large, and not needed again
        return Apply(root ?? TryToMap(documents ?? []));
    }

    /// <summary>For a program that is running. What is in place stays where the new can't be used.</summary>
    public async Task<VantorGameData?> ReloadAndApplyGameData() => Apply(TryToMap(await ParseRawData(await LoadGameData())));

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
        catch (Exception e)
        {
            if (e is OstrelException and not NotfoundException) _logger.Error("The client manifest of the service was refused: " + e.Message);
            Manifest = await LoadManifest(); // the usual way without a network
        }
        AppServices.Instance.SetupEndpoint(MetaServiceUrl);
        DataVersionFileLoaded = true;
    }

    /// <summary>Takes the first set that the game can start with: the current one, those before it, what came with the program, what it started with last.</summary>
    internal async Task LoadInitialGameData()
    {
        if (_dataUpdatedNeeded) await TryToUpdate();
        var failure = await Take(LoadGameData);
        while (failure != GameDataFailure.None && await _service.GiveUpCurrentGamedata(_never)) failure = await Take(LoadGameData);
        if (failure != GameDataFailure.None && await Take(() => _service.LoadProvenGamedata(_never)) == GameDataFailure.None)
        {
            _logger.Warning("The game starts with the game data that it started with last");
            failure = GameDataFailure.None;
        }
        if (failure != GameDataFailure.None && _gamedataObjects == null)
        {
            SetDataFailure(failure);
            return;
        }
        _dataStatus = GameDataStatus.Ready;
        if (failure != GameDataFailure.None) return;
        try { await _service.KeepProvenGamedata(_never); }
        catch (Exception e) { _logger.Warning("No copy of the game data could be kept: " + e.Message); }
    }

    private async Task<ClientManifest> LoadManifest()
    {
        try { return await _service.LoadManifest(_never); }
        catch (Exception e) when (e is ParsingException or ValidationException)
        {
            _logger.Error("The client manifest on this device was refused: " + e.Message);
            await _service.ForgetManifest(_never);
            return await _service.LoadManifest(_never);
        }
    }

    /// <summary>An update has to be flawless: the player is better off with what works.</summary>
    private async Task TryToUpdate()
    {
        try
        {
            await _service.StageGamedataUpdate(_never);
            var documents = await ParseRawData(await _service.LoadStagedGamedata(_never));
            if (FindMistakes(documents) is { Length: > 0 } mistakes)
            {
                _logger.Error("An update of the game data was refused: " + mistakes);
                await _service.DiscardGamedataUpdate(_never);
            }
            else await _service.ApplyGamedataUpdate(_never);
        }
        catch (Exception e) when (e is OperationCanceledException or TimeoutException) { _logger.Warning(e.ToString()); }
        catch (Exception e)
        {
            _logger.Error("An update of the game data was refused: " + e.Message);
            CrashReportWrapper.LogVantorException("[OstrelHelperAsync::LoadBackground] - Default Exception", e);
        }
    }

    private async Task<GamedataObjects> LoadGameData()
    {
        try { return await _service.LoadGamedata(_never); }
        catch (Exception e)
        {
            if (e is not NetworkException)
                CrashReportWrapper.LogVantorException($"[OstrelHelperAsync::LoadGameData] - {(e is NotfoundException ? "Not Found" : "Default")} Exception", e);
            throw;
        }
    }

    /// <summary>Reads a set and holds on to it. One that can be read, but has mistakes, is held too until there is a better one.</summary>
    private async Task<GameDataFailure> Take(Func<Task<GamedataObjects>> load)
    {
        JsonDict documents;
        try { documents = await ParseRawData(await load()); }
        catch (Exception e)
        {
            _logger.Error(e.ToString());
            return Fail(GameDataFailure.NullData, "Null Data Set");
        }
        if (documents.Count == 0) return Fail(GameDataFailure.Empty, "Empty GameDataObjects");
        if (documents.FirstOrDefault(document => document.Value == null) is { Key: { } broken })
            return Fail(GameDataFailure.NullField, "null entry value for key " + broken);
        var mistakes = await _service.IsGamedataProven(_never) ? "" : FindMistakes(documents);
        var root = TryToMap(documents);
        if (root != null && (_gamedataObjects == null || mistakes.Length == 0)) (_gamedataObjects, _firstRoot) = (documents, root);
        return mistakes.Length == 0 && root != null ? GameDataFailure.None : Fail(GameDataFailure.NullField, mistakes);
    }

    private static string FindMistakes(JsonDict documents) => string.Join("; ", GameDataCheck.FindMistakes(documents, isOurs: false).Take(MostMistakesTold));

    private async Task<JsonDict> ParseRawData(GamedataObjects objects)
    {
        using (objects)
        {
            JsonApi.PrepareReflectionForSerialization(typeof(VantorGameData));
            var reading = Enumerable.Range(0, objects.Length)
                .Select(i => Task.Run(() => JsonApi.DeserializeDom(Convert.ToString(objects[i].Stream, leaveOpen: false))))
                .ToArray();
            var read = await Task.WhenAll(reading);
            var documents = new JsonDict(read.Length);
            for (var i = 0; i < read.Length; i++) documents[objects[i].Identifier.Name] = read[i];
            Experiment = _service.ExperimentLoaded ?? ClientExperiment.Default;
            return documents;
        }
    }

    /// <summary>None where it can't be used, which is reported.</summary>
    private VantorGameData? TryToMap(JsonDict documents)
    {
        VantorGameData? root = null;
        try { root = JsonApi.ReflectionDeserializeDom<VantorGameData>(documents); }
        catch (Exception e) when (e is FormatException or JsonReflectionException) { _logger.Error(e.Message); }
        if (root != null && !root.HasNullData()) return root;
        _logger.ErrorFormat("Raw Dict Entries: {0}", string.Join(", ", documents.Keys));
        CrashReportWrapper.LogVantorException("GameData Initialization Exception: DeserializeData Failed - Null Fields");
        return null;
    }

    private VantorGameData? Apply(VantorGameData? root)
    {
        if (root != null) GameDataManager.Instance.SetDataObject(root, GetGameDataHash() ?? "", !string.IsNullOrEmpty(MetaServiceUrl));
        return root;
    }

    private GameDataFailure Fail(GameDataFailure failure, string message)
    {
        _logger.Error("This game data was refused: " + message);
        CrashReportWrapper.LogVantorException("GameData Initialization Exception: " + message);
        return failure;
    }

    private void SetDataFailure(GameDataFailure failure) => (DataFailure, _dataStatus) = (failure, GameDataStatus.Failed);
}
