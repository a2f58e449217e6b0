using MAVRO.Base.Logging;

namespace MAVRO.Base.Configuration;

/// <summary>Reads each settings class once and keeps it.</summary>
/// <param name="readers">Those whose values count most come first.</param>
public sealed class SettingsManager(params ISettingsReader[] readers)
{
    private readonly Dictionary<Type, object> _cache = [];
    private readonly Lock _gate = new();

    /// <summary>Where the player's own settings are put. Fetching writes nothing.</summary>
    public ISettingsReadWriter? Writer { get; init; }

    public T Fetch<T>(bool fresh = false) where T : class
    {
        lock (_gate)
        {
            if (!fresh && _cache.TryGetValue(typeof(T), out var known)) return (T)known;
            if (!typeof(T).IsDefined(typeof(SettingsBaseAttribute), true)) throw new InvalidOperationException($"Setting of ${typeof(T)} does not have the SettingsAttribute");

            var settings = SettingsHelper.MakeDefault<T>();
            foreach (var reader in readers.Reverse())
            {
                try { LayOver(settings, reader); }
                catch (Exception e) { EngineLog.Exception(e); }
            }
            _cache[typeof(T)] = settings;
            return settings;
        }
    }

    /// <summary>Somebody has written a file of them.</summary>
    public bool Has<T>() where T : class => readers.Any(reader => reader.HasContainer<T>());

    /// <summary>Sets what the file names. All other values stay as they were shipped.</summary>
    private static void LayOver<T>(T settings, ISettingsReader reader) where T : class
    {
        if (!reader.HasContainer<T>()) return;
        if (settings is not ISettingsMergable<T> merging)
        {
            reader.ReadSafe(settings);
            return;
        }
        var other = SettingsHelper.MakeDefault<T>();
        if (reader.ReadSafe(other)) merging.MergeSettings(other);
    }
}
