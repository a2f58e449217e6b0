using MAVRO.Base.Components;
using MAVRO.Base.Logging;

namespace MAVRO.Track.Themes;

/// <summary>Which models a city has for each kind of scenery.</summary>
public sealed class Theme : DataAsset
{
    public const string ContentSuffix = "_config";

    [Authored] private Theme? _parent;

    /// <summary>What is used at run time: the groups of all ancestors in one list.</summary>
    [Authored] private Entry[] _parentOverride = [];

    /// <summary>The same for authors, in order.</summary>
    [Authored] private Group[] _groups = [];
    private List<ThemedAssetOverrides>? _overrides;

    /// <summary>How the ids of files begin that only this city needs. They leave the memory with it.</summary>
    [Authored] public string[] Files { get; private set; } = [];
    public Theme? Parent => _parent;
    public IReadOnlyList<Group> Groups => _groups;

    /// <summary>How often its models were overridden.</summary>
    public int Changes { get; private set; }

    /// <summary>The id under which the settings of a city lie in content.</summary>
    public static string ToContentId(string themeId) => themeId.EndsWith(ContentSuffix, StringComparison.Ordinal) ? themeId : themeId + ContentSuffix;

    /// <summary>They replace or add models for a game mode or an event, wherever the street isn't dressed yet.</summary>
    public void ApplyThemeOverrides(List<ThemedAssetOverrides>? overrides)
    {
        _overrides = overrides;
        Changes++;
    }

    public Dictionary<ThemedAssetType, IReadOnlyList<ThemedAsset>> BuildCache()
    {
        var cache = new Dictionary<ThemedAssetType, IReadOnlyList<ThemedAsset>>(new DataAssetWithNameComparer());
        foreach (var entry in _parentOverride.Concat(_groups.SelectMany(group => group.Entries)))
            if (entry.Type != null) cache[entry.Type] = Verify(entry.Type, Combine(entry));
        foreach (var set in _overrides ?? [])
            foreach (var type in set.Types)
                if (!cache.ContainsKey(type)) cache[type] = Verify(type, set.GetFrom(type)!.Assets);
        return cache;
    }

    /// <summary>The first set that has something for the type decides.</summary>
    private IEnumerable<ThemedAsset?> Combine(Entry entry) => _overrides?.Select(set => set.GetFrom(entry.Type!)).FirstOrDefault(found => found != null) switch
    {
        null => entry.Templates,
        { OverrideType: ThemedAssetOverridesType.Override } replaced => replaced.Assets,
        var added => added.Assets.Concat(entry.Templates),
    };

    private ThemedAsset[] Verify(ThemedAssetType type, IEnumerable<ThemedAsset?> templates)
    {
        var all = templates.ToArray();
        var sound = all.OfType<ThemedAsset>().ToArray();
        if (sound.Length < all.Length) EngineLog.Error($"The theme {Name} has NULL ThemeAsset found for type {type.Name}");
        return sound;
    }

    [Authored]
    public sealed class Group
    {
        [Authored] public string Name { get; set; } = "";
        [Authored] public Entry[] Entries { get; set; } = [];
    }

    [Authored]
    public sealed class Entry
    {
        [Authored] public ThemedAssetType? Type { get; set; }
        [Authored] public ThemedAsset?[] Templates { get; set; } = [];
    }
}
