using MAVRO.Base.Chance;

namespace MAVRO.Track.Spawning;

/// <summary>One of several templates, and how often it is taken.</summary>
[Authored]
public sealed class WeightedTemplate : IWeightedElement
{
    [Authored] public int SpawnWeight { get; set; } = 1;
    [Authored] public SceneObject Template { get; set; } = null!;

    int IWeightedElement.Weight => SpawnWeight;
}

/// <summary>The templates that stand for one kind of pick-up.</summary>
[Authored]
public class SpawnVisualEntry
{
    [Authored] public SpawnerVisual Visuals { get; set; }
    [Authored] public WeightedTemplate[] Templates { get; set; } = [];
}

/// <summary>Other templates for one kind of pick-up.</summary>
[Authored]
public sealed class SpawnVisualOverrideEntry : SpawnVisualEntry
{
    /// <summary>They join those there are, and do not replace them.</summary>
    [Authored] public bool Append { get; set; }

    /// <summary>How often the usual one is still taken.</summary>
    [Authored] public int OriginalVisualWeightOverride { get; set; } = 1;
}

/// <summary>Dresses pick-ups up, for a feast or a game mode.</summary>
public sealed class SpawnVisualsOverride : DataAsset
{
    [Authored] public SpawnVisualOverrideEntry[] Entries { get; private set; } = [];
}

/// <summary>Finds the template for each kind of pick-up.</summary>
[Authored]
public sealed class SpawnVisualsData
{
    [Authored] private SpawnVisualEntry[] _entries = [];
    private readonly Dictionary<SpawnerVisual, SpawnVisualEntry> _cachedEntries = [];
    private readonly MavroRandom _random = new();

    public void Process()
    {
        _cachedEntries.Clear();
        foreach (var entry in _entries) _cachedEntries[entry.Visuals] = entry;
    }

    /// <summary>An empty object whose name says what is missing, where there is no template.</summary>
    public SceneObject GetSpawnTemplate(SpawnerVisual visual)
    {
        if (_cachedEntries.TryGetValue(visual, out var entry) && _random.WeightedElement(entry.Templates)?.Template is { } template) return template;
        var missing = new SceneObject($"MissingSpawnVisual: {visual}");
        _cachedEntries[visual] = new() { Visuals = visual, Templates = [new() { Template = missing }] };
        return missing;
    }

    public void AddSpawnOverrides(SpawnVisualsOverride overrides)
    {
        foreach (var entry in overrides.Entries)
        {
            if (!entry.Append) _cachedEntries[entry.Visuals] = entry;
            else _cachedEntries[entry.Visuals] = new() { Visuals = entry.Visuals, Templates = [.. entry.Templates, .. Weakened(entry)] };
        }
    }

    /// <summary>The usual templates, the first of them as rare as the override wants it. What is authored stays as it is.</summary>
    private IEnumerable<WeightedTemplate> Weakened(SpawnVisualOverrideEntry by) => _cachedEntries.GetValueOrDefault(by.Visuals)?.Templates
        .Select((usual, i) => i == 0 ? new WeightedTemplate { SpawnWeight = by.OriginalVisualWeightOverride, Template = usual.Template } : usual) ?? [];
}
