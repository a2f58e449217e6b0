namespace MAVRO.Engine.Animation;

/// <summary>Runs a timeline on objects of the scene.</summary>
public sealed class TimelinePlayer : Component, IAnimated
{
    /// <summary>It reached its end.</summary>
    [Authored] public event Action? Ended;

    [Authored] public Timeline Timeline { get; set; }

    /// <summary>What the tracks work on, in their order.</summary>
    [Authored] public List<Component> Bindings { get; private set; } = [];
    [Authored] public bool PlaysAtOnce { get; set; } = true;
    [Authored] public bool Loops { get; set; }

    /// <summary>Goes on while the game is slowed or paused.</summary>
    [Authored] public bool Unscaled { get; set; }

    public bool IsPlaying { get; private set; }

    /// <summary>In seconds.</summary>
    public double Time { get; set; }

    /// <summary>Plays from the beginning.</summary>
    [Authored]
    public void Play() => (IsPlaying, Time) = (true, 0);

    [Authored]
    public void Stop() => IsPlaying = false;

    /// <summary>Shows the present time, now.</summary>
    public void Evaluate()
    {
        for (var i = 0; i < Timeline.Tracks.Count; i++) Timeline.Tracks[i].Evaluate(i < Bindings.Count ? Bindings[i].OrNull() : null, Time);
    }

    void IAnimated.Animate(Clock clock)
    {
        if (!IsPlaying) return;
        Evaluate();
        Time += Unscaled ? clock.UnscaledDelta : clock.Delta;
        if (Time < Timeline.Length) return;
        if (Loops) Time %= Timeline.Length;
        else
        {
            Time = Timeline.Length;
            Evaluate();
            Stop();
            Ended.Raise();
        }
    }

    protected internal override void OnEnabled()
    {
        Stage.Current.Part<AnimationStep>().Add(this);
        if (PlaysAtOnce) Play();
    }

    protected internal override void OnDisabled() => Stage.Current.Part<AnimationStep>().Remove(this);
}
