namespace MAVRO.Runner.Stumble;

/// <summary>One way in which the guard and the dog catch the character.</summary>
public sealed class DeathAnimationSet : DataAsset
{
    [Authored] private string _trigger = "";
    [Authored] private float _catchupTime = 0.15f;

    /// <summary>The animator trigger that they play.</summary>
    public string Trigger => _trigger;

    /// <summary>Seconds for their last few steps.</summary>
    public float CatchupTime => _catchupTime;
}
