using MAVRO.Base.Json;

namespace MAVRO.Run.Hints;

public enum RunHintCondition { None, NotOnHoverboard }

/// <summary>Something that the runs of a challenge keep showing: for a while, after a wait, under a condition.</summary>
public sealed class RunHint
{
    [JsonKey, SerializedAs("id")] public string Id = "";
    [SerializedAs("condition"), EnumAsString] public RunHintCondition Condition;
    [SerializedAs("visualId")] public string VisualId = "";

    /// <summary>Seconds.</summary>
    [SerializedAs("visualTimeBeforeShow")] public float VisualTimeBeforeShow;

    /// <inheritdoc cref="VisualTimeBeforeShow"/>
    [SerializedAs("visualShowTime")] public float VisualShowTime;
}
