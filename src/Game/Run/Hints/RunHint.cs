namespace MAVRO.Run.Hints;

public enum RunHintCondition { None, NotOnHoverboard }

/// <summary>Something that the runs of a challenge keep showing: for a while, after a wait, under a condition.</summary>
public sealed class RunHint
{
    public string Id = "";
    public RunHintCondition Condition;
    public string VisualId = "";

    /// <summary>Seconds.</summary>
    public float VisualTimeBeforeShow, VisualShowTime;
}
