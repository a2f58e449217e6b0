using MAVRO.Content.Assets;

namespace MAVRO.UI.Navigation;

public delegate void ViewConfigLoaded(bool success, string viewConfigId, ViewConfig? viewConfig);

/// <summary>Holds the view configurations that are in use. One load serves all who wait for the same id.</summary>
public sealed class ViewConfigLoader
{
    private readonly Dictionary<string, LoaderEntry> _entries = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Starts a load. While there is an entry for the id, nothing happens: its first caller hears for all.</summary>
    public void RequestView(string viewConfigId, ViewConfigLoaded viewLoaded)
    {
        if (_entries.ContainsKey(viewConfigId)) return;
        var entry = new LoaderEntry(viewConfigId);
        _entries.Add(viewConfigId, entry);
        entry.Load(viewLoaded);
    }

    /// <summary>None while it is being loaded.</summary>
    public ViewConfig? TryGetConfig(string viewConfigId) => _entries.GetValueOrDefault(viewConfigId)?.Data;

    public void Unload(string viewConfigId)
    {
        if (_entries.Remove(viewConfigId, out var entry)) entry.Unload();
    }

    public void UnloadAll()
    {
        foreach (var entry in _entries.Values) entry.Unload();
        _entries.Clear();
    }
}

/// <summary>A view configuration on its way, or here.</summary>
public sealed class LoaderEntry
{
    private readonly string _viewConfigId;
    private readonly AbstractAssetLoader<ViewConfig> _loader;
    private ViewConfigLoaded? _callbacks;

    public LoaderEntry(string viewConfigId)
    {
        _viewConfigId = viewConfigId;
        _loader = new(this, isReady: true);
        _loader.OnRequestSuccess += OnLoaded;
        _loader.OnRequestError += OnFailed;
    }

    public ViewConfig? Data => _loader.GetProgress() >= 1 ? _loader.GetAsset() : null;

    public void Load(ViewConfigLoaded callbacks)
    {
        _callbacks = callbacks;
        _loader.Request(_viewConfigId);
    }

    public void Unload() => _loader.ClearRequest();

    private void OnLoaded(ViewConfig viewConfig) => _callbacks?.Invoke(true, _viewConfigId, viewConfig);
    private void OnFailed() => _callbacks?.Invoke(false, _viewConfigId, null);
}
