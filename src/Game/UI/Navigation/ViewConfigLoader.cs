using MAVRO.Content;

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
public sealed class LoaderEntry(string viewConfigId)
{
    private ViewConfigLoaded? _callbacks;

    /// <summary>Where view configurations lie in content.</summary>
    public const string Folder = "views/";

    public ViewConfig? Data { get; private set; }

    /// <summary>The answer never comes inside the call.</summary>
    public async void Load(ViewConfigLoaded callbacks)
    {
        _callbacks = callbacks;
        await Task.Yield();
        if (_callbacks == null) return;
        try
        {
            Data = GameContent.Library.Get<ViewConfig>(Folder + viewConfigId.ToLowerInvariant());
        }
        catch (Exception e)
        {
            Core.Logging.AppLegacyLoggers.Instance.UI.Exception(e);
        }
        _callbacks(Data != null, viewConfigId, Data);
    }

    public void Unload() => (_callbacks, Data) = (null, null);
}
