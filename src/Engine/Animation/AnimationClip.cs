namespace MAVRO.Engine.Animation;

/// <summary>A piece of movement that any fitting tree of objects can play: a gesture of a skeleton, or a panel sliding in. Model files hold theirs by name, as in <c>models/clips_long.glb#run</c>.</summary>
public sealed class AnimationClip : DataAsset
{
    [Authored] private float _length;
    private float _measured;

    /// <summary>In seconds. Unless written, the last key or event ends the clip.</summary>
    public float Length { get => _length > 0 ? _length : _measured > 0 ? _measured : Measure(); set => _length = value; }

    /// <summary>Starts over at its end.</summary>
    [Authored] public bool Loops { get; set; }

    /// <summary>Frames a second it was drawn with. It plays smoothly in between.</summary>
    [Authored] public float FrameRate { get; set; } = 30;

    [Authored] public List<ClipTrack> Tracks { get; private set; } = [];

    /// <summary>Shared by all who play the clip. What one animator alone should call is given to it: <see cref="Animator.SetClipEvents"/>.</summary>
    [Authored] public List<ClipEvent> Events { get; private set; } = [];

    protected internal override void OnLoaded()
    {
        Events.Sort((a, b) => a.At.CompareTo(b.At));
        _measured = 0;
    }

    /// <summary>Collects the events that playback passed. Times count lengths of the clip and grow while it loops; who <paramref name="starts"/> also meets what lies right at the beginning.</summary>
    internal void CollectEvents(List<ClipEvent> events, float from, float to, bool loops, bool starts, List<ClipEvent> into)
    {
        if (events.Count == 0 || to < from || (to == from && !starts)) return;
        var (begin, first) = (loops ? from - MathF.Floor(from) : from, 0);
        while (first < events.Count && events[first].At / Length <= begin) first++;
        if (starts) first = 0;
        for (var i = 0; i < events.Count; i++) // what lies ahead, then what a loop comes back to
        {
            var passed = events[(first + i) % events.Count];
            var at = Math.Min(passed.At / Length, 1);
            var isDue = loops ? MathF.Floor(to - at) > MathF.Floor(from - at) : from < at && at <= to;
            if (isDue || (starts && at == from)) into.Add(passed);
        }
    }

    private float Measure()
    {
        foreach (var track in Tracks) _measured = Math.Max(_measured, track.Keys.End);
        foreach (var called in Events) _measured = Math.Max(_measured, called.At);
        return _measured = Math.Max(_measured, 0.001f); // a pose: over at once, but never by dividing by zero
    }
}
