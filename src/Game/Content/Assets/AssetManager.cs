using MAVRO.Content.Localization;
using MAVRO.Core.Configuration;
using MAVRO.Core.Files;
using MAVRO.Core.Logging;
using MAVRO.Core.Storage;

namespace MAVRO.Content.Assets;

/// <summary>
/// Owns every request for an asset, one for each id. Screens ask through a loader (<see cref="AbstractAssetLoader{T}"/>), which also gives the asset back.
/// </summary>
public sealed class AssetManager : StagePart
{
    private readonly AssetCompletionQueue _queue = new();
    private readonly Log _logger = new(LogChannels.Engine("AssetManager", LogLevel.Error | LogLevel.Warning));
    private readonly FileStorage _tempStorage = new(Path.Combine(AppFolders.Temporary, "temp_session_files"));
    private readonly AssetLoading _forScreens, _forOthers, _fromWeb;
    private HttpClient? _httpClient;

    public AssetManager()
    {
        var limits = Settings.Fetch<AssetManagerSettings>().Concurrency;
        _forScreens = Loading(limits.MaxKeyedAssetsLoads);
        _forOthers = Loading(limits.MaxKeyedAssetsLoads);
        _fromWeb = Loading(limits.MaxExternalLoads);
    }

    /// <summary>That of the present stage.</summary>
    public static AssetManager Instance => Stage.Current.Part<AssetManager>();

    /// <summary>Where the game's own content comes from.</summary>
    public KeyedAssets Content { get; set; } = new(GameContent.Library) { Makers = { new LanguageTables(GameContent.Library).Make } };

    /// <summary>By id; case does not matter.</summary>
    public Dictionary<string, AssetRequest> AssetRequests { get; } = new(StringComparer.OrdinalIgnoreCase);

    public bool Initialized { get; private set; }

    /// <summary>Set once the start has looked for newer content, whatever it found.</summary>
    public bool CatalogsInitialized { get; set; }
    public bool IsFullyInitialized => Initialized && CatalogsInitialized;

    /// <summary>Told of each load: the id, whether it worked, and its milliseconds.</summary>
    public event Action<string, bool, long>? LoadMeasured;

    /// <param name="httpClient">For pictures from the web.</param>
    public async Task Initialize(HttpClient httpClient)
    {
        _httpClient = httpClient;
        await _tempStorage.Prune([], CancellationToken.None);
        Initialized = true;
    }

    /// <summary>The request for an asset of the game's content. It starts to load when the first client joins.</summary>
    public AssetRequest? GetRequest<T>(string? assetId) where T : EngineObject
    {
        if (IsMissing(assetId, "Trying to request a null assetId")) return null;
        if (AssetRequests.TryGetValue(assetId!, out var known)) return known;
        // Pictures and what screens are made of never wait for templates and texts.
        var isForScreens = typeof(T) != typeof(SceneObject) && typeof(T) != typeof(TextAsset);
        var id = assetId!.ToLowerInvariant();
        return AssetRequests[id] = new KeyedAssetsRequest<T>(id, Content, isForScreens ? _forScreens : _forOthers);
    }

    /// <summary>The request for a picture or a text from the web. The first address asked for an id stays.</summary>
    public AssetRequest? GetExternalRequest<T>(string? assetId, string? url) where T : EngineObject
    {
        if (IsMissing(url, "Trying to request a null url") || IsMissing(assetId, "Trying to request a null assetId")) return null;
        if (AssetRequests.TryGetValue(assetId!, out var known)) return known;
        return AssetRequests[assetId!] = new ExternalAssetRequest<T>(assetId!, url!, () => _httpClient, _tempStorage, _fromWeb);
    }

    public void ReleaseRequest(string? assetId, IAssetClient client)
    {
        if (IsMissing(assetId, "Trying to release a null assetId")) return;
        if (AssetRequests.TryGetValue(assetId!, out var request)) request.RemoveClient(client);
        else _logger.Warning($"Releasing a client that was never requested - {assetId} - {client}");
    }

    /// <summary>A copy of a template that somebody has loaded, or none. It never starts a load.</summary>
    public SceneObject? TryToInstantiate(string key, SceneObject parent) => GetRequest<SceneObject>(key)?.GetAsset<SceneObject>()?.Copy(parent);

    /// <summary>Called every frame, after all other managers: tells clients what became of their assets.</summary>
    public void Update() => _queue.Process();

    protected override void Attach(Stage stage) { }

    private AssetLoading Loading(int slots) => new(new(slots, slots), _queue, _logger, (id, isThere, milliseconds) => LoadMeasured?.Invoke(id, isThere, milliseconds));

    private bool IsMissing(string? text, string warning)
    {
        if (!string.IsNullOrEmpty(text)) return false;
        _logger.Warning(warning);
        return true;
    }
}
