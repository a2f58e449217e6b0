namespace MAVRO.Engine.Animation;

/// <summary>How one clip of a <see cref="ClipPlayer"/> stands. Code may also drive it by hand: enabled, with a time of its own.</summary>
public sealed class ClipState(AnimationClip clip, string name)
{
    public AnimationClip Clip => clip;
    public string Name => name;

    /// <summary>Shows in the player's next step, and moves on.</summary>
    public bool Enabled
    {
        get;
        set
        {
            if (value && !field) Starts = true;
            field = value;
        }
    }

    /// <summary>In seconds.</summary>
    public float Time { get; set; }

    /// <summary>1 is the end.</summary>
    public float NormalizedTime { get => Time / Length; set => Time = value * Length; }
    public float Length => clip.Length;

    /// <summary>Below 0 it plays backwards.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Among the clips that show at once.</summary>
    public float Weight { get; set; } = 1;
    public bool Loops { get; set; } = clip.Loops;

    /// <summary>The next step shows the time it has, and only then it moves.</summary>
    internal bool Starts { get; set; }

    /// <summary>A loop begins anew at its end.</summary>
    internal float TimeInRound => Loops ? Time - MathF.Floor(NormalizedTime) * Length : Time;
    internal bool IsOver => !Loops && (Speed >= 0 ? Time >= Length : Time <= 0);
}
