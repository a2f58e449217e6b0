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

    /// <summary>Shared by all who play the clip. Add with <see cref="AddEvent"/>.</summary>
    [Authored] public List<ClipEvent> Events { get; private set; } = [];

    public void AddEvent(ClipEvent added)
    {
        var place = Events.FindIndex(other => other.At > added.At);
        Events.Insert(place < 0 ? Events.Count : place, added);
    }

    protected internal override void OnLoaded()
    {
        Events.Sort((a, b) => a.At.CompareTo(b.At));
        _measured = 0;
    }

    /// <summary>Collects the events that playback passed. Times count lengths of the clip and grow while it loops; who <paramref name="starts"/> also meets what lies right at the beginning.</summary>
    internal void CollectEvents(float from, float to, bool loops, bool starts, List<ClipEvent> into)
    {
        if (Events.Count == 0 || to < from || (to == from && !starts)) return;
        var (begin, first) = (loops ? from - MathF.Floor(from) : from, 0);
        while (first < Events.Count && Events[first].At / Length <= begin) first++;
        if (starts) first = 0;
        for (var i = 0; i < Events.Count; i++) // what lies ahead, then what a loop comes back to
        {
            var passed = Events[(first + i) % Events.Count];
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
