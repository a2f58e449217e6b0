namespace MAVRO.Engine.Animation;

public sealed partial class Animator
{
    private DirectClip? _direct;

    /// <summary>Shows one clip in place of the graph, until it is stopped.</summary>
    public DirectClip PlayDirectly(AnimationClip clip) => _direct = new(clip);

    private void ShowDirect(float seconds)
    {
        var shown = _direct!;
        if (!shown.IsPaused) shown.Time += seconds * shown.Speed;
        _mixer ??= new(SceneObject, restores: true);
        Posing.Show(_mixer, shown.Clip, shown.ClipTime);
    }
}

/// <summary>A clip that plays by itself on an <see cref="Animator"/>.</summary>
public sealed class DirectClip(AnimationClip clip)
{
    public AnimationClip Clip => clip;

    /// <summary>In seconds. Runs on past the length.</summary>
    public double Time { get; set; }
    public float Speed { get; set; } = 1;
    public bool IsPaused { get; set; }

    /// <summary>As the clip says, until somebody wants to see it again and again.</summary>
    public bool Loops { get; set; } = clip.Loops;
    public bool IsStopped { get; private set; }

    internal float ClipTime => (float)(Loops ? Time % clip.Length : Math.Min(Time, clip.Length));

    /// <summary>Gives the animator back to its graph.</summary>
    public void Stop() => IsStopped = true;
}
