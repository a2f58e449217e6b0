using MAVRO.Accounts.Auth;
using MAVRO.Accounts.Friends;
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Base.Configuration;
using MAVRO.Base.Files;
using MAVRO.Base.Logging;
using MAVRO.Base.Storage;
using MAVRO.Content.Localization;
using MAVRO.Engine.Drawing;
using MAVRO.UI.Navigation;

namespace MAVRO.Content.Assets;

/// <summary>
/// Owns every request for an asset, one for each id. Screens ask through a loader (<see cref="AbstractAssetLoader{T}"/>), which also gives the asset back.
/// </summary>
public sealed class AssetManager : StagePart
{
    private const int SlowLoad = 1000;

    private readonly AssetCompletionQueue _queue = new();
    private readonly Log _logger = new(LogChannels.Engine("AssetManager", LogLevel.Error | LogLevel.Warning));
    private readonly FileStorage _tempStorage = new(Path.Combine(AppFolders.Temporary, "temp_session_files"));
    private readonly AssetLoading _forScreens, _forOthers, _fromWeb;
    private readonly AssetLoadCompletionDataEvent _analyticsEvent = new();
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

    /// <summary>Who may send pictures: their addresses come from other players, and could lead anywhere.</summary>
    public HashSet<string> KnownHosts { get; } = new(StringComparer.OrdinalIgnoreCase);

    public bool Initialized { get; private set; }

    /// <summary>Set once the start has looked for newer content, whatever it found.</summary>
    public bool CatalogsInitialized { get; set; }
    public bool IsFullyInitialized => Initialized && CatalogsInitialized;

    /// <param name="httpClient">For pictures from the web.</param>
    public async Task Initialize(HttpClient httpClient)
    {
        _httpClient = httpClient;
        try { await _tempStorage.Prune([], CancellationToken.None); }
        catch (Exception e) { _logger.Warning($"Old pictures from the web stay: {e.Message}"); }
        Initialized = true; // scenes wait for it
    }

    /// <summary>The request for an asset of the game's content. It starts to load when the first client joins.</summary>
    public AssetRequest? GetRequest<T>(string? assetId) where T : EngineObject
    {
        if (IsMissing(assetId, "Trying to request a null assetId")) return null;
        if (AssetRequests.TryGetValue(assetId!, out var known)) return known;
        // Pictures and what screens are made of never wait for templates, texts and sounds.
        var isForScreens = typeof(Texture).IsAssignableFrom(typeof(T)) || typeof(T) == typeof(ViewConfig) || typeof(T) == typeof(FontAssetConfiguration);
        var id = assetId!.ToLowerInvariant();
        return AssetRequests[id] = new KeyedAssetsRequest<T>(id, Content, isForScreens ? _forScreens : _forOthers);
    }

    /// <summary>The request for a picture or a text from the web. The first address asked for an id stays.</summary>
    public AssetRequest? GetExternalRequest<T>(string? assetId, string? url) where T : EngineObject
    {
        if (IsMissing(url, "Trying to request a null url") || IsMissing(assetId, "Trying to request a null assetId")) return null;
        if (AssetRequests.TryGetValue(assetId!, out var known)) return known;
        return AssetRequests[assetId!] = new ExternalAssetRequest<T>(assetId!, url!, () => _httpClient, _tempStorage, _fromWeb, KnownHosts.Contains);
    }

    public void ReleaseRequest(string? assetId, IAssetClient client)
    {
        if (IsMissing(assetId, "Trying to release a null assetId")) return;
        if (AssetRequests.TryGetValue(assetId!, out var request)) request.RemoveClient(client);
        else _logger.Warning($"Releasing a client that was never requested - {assetId} - {client}");
    }

    /// <summary>The same for the picture of a player whom a sign-in provider knows.</summary>
    public void ReleaseRequest(AuthProvider provider, MetaPlayer player, IAssetClient client) => ReleaseRequest($"{provider}_{player.uid}".ToLowerInvariant(), client);

    /// <summary>A copy of a template that somebody has loaded, or none. It never starts a load.</summary>
    public SceneObject? TryToInstantiate(string key, SceneObject parent) => GetRequest<SceneObject>(key)?.GetAsset<SceneObject>()?.Copy(parent);

    /// <summary>Called every frame, after all other managers: tells clients what became of their assets.</summary>
    public void Update() => _queue.Process();

    protected override void Attach(Stage stage) { }

    /// <param name="slots">As the settings say. One is the least with which anything is ever loaded.</param>
    private AssetLoading Loading(int slots) => new(new(Math.Max(slots, 1), Math.Max(slots, 1)), _queue, _logger, TryToTrackCompletion);

    /// <summary>Slow loads and failed ones are worth knowing about, where the game data asks for them.</summary>
    private void TryToTrackCompletion(string id, bool isThere, long milliseconds)
    {
        if (GameDataManager.Instance.General is not { TrackAssetLoadingEvents: true } || isThere && milliseconds <= SlowLoad) return;
        AppManagers.Analytics.LogEvent(_analyticsEvent.Configure(id, isThere, milliseconds));
    }

    private bool IsMissing(string? text, string warning)
    {
        if (!string.IsNullOrEmpty(text)) return false;
        _logger.Warning(warning);
        return true;
    }
}
