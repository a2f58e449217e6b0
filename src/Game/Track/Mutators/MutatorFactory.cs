using MAVRO.Base.Json;

namespace MAVRO.Track.Mutators;

/// <summary>Makes mutators of what game data says. An area adds those that change its own things: <see cref="Add"/>.</summary>
public static class MutatorFactory
{
    private static readonly Dictionary<MutatorKind, Func<Mutator>> _kinds = new()
    {
        [MutatorKind.Speed] = () => new SpeedMutator(),
        [MutatorKind.SpawnSet] = () => new SpawnSetMutator(),
        [MutatorKind.RandomCity] = () => new RandomCityMutator(),
        [MutatorKind.Gravity] = () => new GravityMutator(),
        [MutatorKind.ForcedContent] = () => new ForcedContentMutator(),
        [MutatorKind.AssetOverride] = () => new AssetOverrideMutator(),
        [MutatorKind.AddTemplate] = () => new AddTemplateMutator(),
        [MutatorKind.SpawnVisualsOverride] = () => new SpawnVisualsOverrideMutator()
    };
    private static readonly JsonDict _emptyDictionary = [];

    /// <summary>Best called where the manager of the area is made: all are there before the first scene.</summary>
    public static void Add(MutatorKind kind, Func<Mutator> make) => _kinds[kind] = make;

    /// <summary>One that does nothing, for an entry that nobody understands.</summary>
    public static Mutator CreateMutator(MutatorData data)
    {
        if (data.Template is not { } template || !_kinds.TryGetValue(template.MutatorKind, out var make)) return new DummyMutator();
        var mutator = make();
        mutator.Initialize(data.InstanceId, GetFinalData(template.MutatorSettings, data.Overrides));
        return mutator;
    }

    /// <summary>The settings of the template, each replaced where the entry has its own. Without any the template's object itself is given back: don't change it.</summary>
    public static JsonDict GetFinalData(JsonDict? defaults, JsonDict? overrides)
    {
        defaults ??= _emptyDictionary;
        if (overrides is not { Count: > 0 }) return defaults;
        var settings = new JsonDict(defaults.Count + overrides.Count);
        foreach (var (name, value) in defaults) settings[name] = value;
        foreach (var (name, value) in overrides) settings[name] = value;
        return settings;
    }
}
