using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Conditions;

namespace MAVRO.Track.Mutators;

/// <summary>A change of the rules that a game mode, an event or a challenge brings to its runs.</summary>
public sealed class MutatorData
{
    private static int _lastId;

    [SerializedAs("template"), Required, TypedKeyReference(typeof(MutatorTemplate))] public string? TemplateId;

    /// <summary>Settings in place of the template's.</summary>
    [SerializedAs("overrides")] public JsonDict? Overrides;
    [SerializedAs("requirements")] public RequirementsCollection? Requirements;

    [NotSerialized] public int InstanceId = Interlocked.Increment(ref _lastId);

    /// <summary>None if the game data has no such template.</summary>
    public MutatorTemplate? Template => KeyReference<MutatorTemplate>.Get(TemplateId);
}
