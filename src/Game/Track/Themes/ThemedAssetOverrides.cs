using MAVRO.Base.Components;

namespace MAVRO.Track.Themes;

public enum ThemedAssetOverridesType
{
    /// <summary>In the place of the theme's models.</summary>
    Override,

    /// <summary>Before the theme's models.</summary>
    Append,
}

/// <summary>Other models for some kinds of scenery, whatever the city.</summary>
public sealed class ThemedAssetOverrides : DataAssetWithName
{
    [Authored] private AssetOverrideEntry[] _entries = [];
    private Dictionary<ThemedAssetType, AssetOverrideEntry> _cache = new(new DataAssetWithNameComparer());

    public List<ThemedAssetType> Types { get; private set; } = [];

    public void Process()
    {
        _cache.Clear();
        foreach (var entry in _entries) _cache[entry.Type] = entry;
        Types = [.. _entries.Select(entry => entry.Type)];
    }

    public AssetOverrideEntry? GetFrom(ThemedAssetType type) => _cache.GetValueOrDefault(type);
}

[Authored]
public sealed class AssetOverrideEntry
{
    [Authored] public ThemedAssetOverridesType OverrideType { get; set; }
    [Authored] public ThemedAssetType Type { get; set; }
    [Authored] public ThemedAsset[] Assets { get; set; } = [];
}
