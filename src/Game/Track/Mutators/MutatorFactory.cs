using MAVRO.Base.Json;

namespace MAVRO.Track.Mutators;

/// <summary>Makes mutators of what game data says.</summary>
public static class MutatorFactory
{
    private static readonly JsonDict _emptyDictionary = [];

    /// <summary>One that does nothing, for an entry that nobody understands.</summary>
    public static Mutator CreateMutator(MutatorData data)
    {
        if (data.Template is not { } template || Make(template.MutatorKind) is not { } mutator) return new DummyMutator();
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

    private static Mutator? Make(MutatorKind kind) => kind switch
    {
        MutatorKind.Speed => new SpeedMutator(),
        MutatorKind.SpawnSet => new SpawnSetMutator(),
        MutatorKind.RandomCity => new RandomCityMutator(),
        MutatorKind.Gravity => new GravityMutator(),
        MutatorKind.ForcedContent => new ForcedContentMutator(),
        MutatorKind.AssetOverride => new AssetOverrideMutator(),
        MutatorKind.TimeLimited => new TimeLimitedRunMutator(),
        MutatorKind.AddTemplate => new AddTemplateMutator(),
        MutatorKind.SpawnVisualsOverride => new SpawnVisualsOverrideMutator(),
        _ => null,
    };
}
