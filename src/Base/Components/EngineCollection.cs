namespace MAVRO.Base.Components;

/// <summary>A list of assets that others name.</summary>
public abstract class EngineCollection : DataAsset;

/// <summary>Finds assets by name, whatever its letter case.</summary>
public abstract class EngineCollection<T> : EngineCollection where T : EngineObject
{
    /// <summary>The answer where there is none of the name.</summary>
    [Authored] public T? DefaultAsset;
    [Authored] public EngineCollectionConfiguration Configuration = new();
    [Authored] private readonly List<T> _loadedAssets = [];
    private Dictionary<string, T>? _cacheLoadedAssets;

    public IReadOnlyList<T> LoadedAssets => _loadedAssets;
    public Type GetAssetType => typeof(T);
    public int Count => _loadedAssets.Count;

    /// <summary>Two assets of one name are a mistake, and throw.</summary>
    public virtual T? GetAsset(string? name)
    {
        if (string.IsNullOrEmpty(name)) return DefaultAsset;
        if (_cacheLoadedAssets == null)
        {
            _cacheLoadedAssets = new(_loadedAssets.Count, StringComparer.OrdinalIgnoreCase);
            foreach (var asset in _loadedAssets)
                if (asset.IsAlive()) _cacheLoadedAssets.Add(asset.Name, asset);
        }
        return _cacheLoadedAssets.GetValueOrDefault(name, DefaultAsset!);
    }

    /// <summary>No name is a valid choice of nothing. Of two assets with one name, the first counts.</summary>
    public virtual bool TryGetAsset(string? name, out T? asset)
    {
        if (_cacheLoadedAssets == null)
        {
            _cacheLoadedAssets = new(_loadedAssets.Count, StringComparer.OrdinalIgnoreCase);
            foreach (var loaded in _loadedAssets)
                if (loaded.IsAlive()) _cacheLoadedAssets.TryAdd(loaded.Name, loaded);
        }
        asset = null;
        if (string.IsNullOrEmpty(name) || _cacheLoadedAssets.TryGetValue(name, out asset)) return true;
        asset = DefaultAsset;
        return false;
    }

    protected override void OnLoaded() => _cacheLoadedAssets = null;
}
