/*
 * Carries one condition as the game data states it, with the value still as text, for
 * RequirementsFactory to read.
 */
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;

namespace MAVRO.Economy.Conditions;

public sealed class RequirementData
{
    [SerializedAs("type"), EnumAsString, Required] public RequirementType Type;
    /// <summary>
    /// Equal, the enum's zero value, unless something else is set.
    /// </summary>
    [SerializedAs("operator"), EnumAsString] public RequirementOperation Operation;
    [SerializedAs("value")] public string? Value;

    /// <summary>More about each of the items named.</summary>
    [SerializedAs("meta")] public JsonDict? Meta;
}
