using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;

namespace MAVRO.Run.Hints;

public enum RunHintCondition { None, NotOnHoverboard }

/// <summary>Something that the runs of a challenge keep showing: for a while, after a wait, under a condition.</summary>
public sealed class RunHint
{
    [JsonKey, SerializedAs("id")] public string Id = "";
    [SerializedAs("condition"), EnumAsString, Required] public RunHintCondition Condition;
    [SerializedAs("visualId"), Required] public string VisualId = "";

    /// <summary>Seconds.</summary>
    [SerializedAs("visualTimeBeforeShow"), Required] public float VisualTimeBeforeShow;

    /// <inheritdoc cref="VisualTimeBeforeShow"/>
    [SerializedAs("visualShowTime"), Required] public float VisualShowTime;
}
