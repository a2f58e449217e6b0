using MAVRO.Base.Json;

namespace MAVRO.LiveEvents;

public static class Themes
{
    /// <summary>Whatever an entry doesn't say itself is that of its theme: the same object, not a copy.</summary>
    public static void Complete<T>(IEnumerable<T> entries, Dictionary<string, T> themes) where T : class, IThemed, new()
    {
        var (fields, silent) = (AdvancedTypeInfo.Of(typeof(T)).Class.CachedSerializedFields, new T());
        foreach (var entry in entries)
        {
            if (entry.Theme == null || !themes.TryGetValue(entry.Theme, out var theme)) continue;
            foreach (var field in fields)
                if (Equals(field.GetValue(entry), field.GetValue(silent))) field.SetValue(entry, field.GetValue(theme));
        }
    }
}
