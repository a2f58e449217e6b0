namespace MAVRO.Engine.Animation;

/// <summary>Tracks that run side by side, each on an object that a <see cref="TimelinePlayer"/> gives it.</summary>
public sealed class Timeline : DataAsset
{
    [Authored] public List<TimelineTrack> Tracks { get; private set; } = [];

    /// <summary>In seconds: the end of the last clip.</summary>
    public double Length
    {
        get
        {
            var end = 0.0;
            foreach (var track in Tracks)
                foreach (var clip in track.Clips) end = Math.Max(end, clip.Start + clip.Duration);
            return end;
        }
    }
}

/// <summary>One kind of thing that a timeline does. Derive from it, and from <see cref="TimelineClip"/> for its data.</summary>
[Authored]
public abstract class TimelineTrack
{
    public string Name = "";
    public List<TimelineClip> Clips = [];

    /// <summary>Runs in every frame of the timeline.</summary>
    /// <param name="bound">The object this track works on, if it got one.</param>
    /// <param name="time">In seconds from the start of the timeline. <see cref="TimelineClip.LocalTime"/> makes it a clip's own.</param>
    protected internal abstract void Evaluate(EngineObject? bound, double time);
}

/// <summary>A stretch of a track.</summary>
[Authored]
public abstract class TimelineClip
{
    /// <summary>In seconds.</summary>
    public double Start, Duration;

    /// <summary>From 0 to the duration; before and after, the nearest of the two.</summary>
    public double LocalTime(double time) => Math.Clamp(time - Start, 0, Duration);
}
