using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;

namespace MAVRO.Track.Mutators;

/// <summary>A change of the rules with its usual settings, for many to refer to.</summary>
public sealed class MutatorTemplate
{
    [JsonKey, SerializedAs("id"), Required] public string ID = "";
    [SerializedAs("mutatorKind"), EnumAsString, Required] public MutatorKind MutatorKind;
    [SerializedAs("mutatorSettings")] public JsonDict? MutatorSettings;
}
