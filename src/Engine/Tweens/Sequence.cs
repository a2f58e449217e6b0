namespace MAVRO.Engine.Tweens;

/// <summary>Tweens one after the other and side by side, played as one. Set up a tween before handing it over: its length counts.</summary>
/// <param name="owner">The sequence ends silently with this object.</param>
public sealed class Sequence(EngineObject? owner = null) : Tween(owner, 0)
{
    private readonly List<(double Start, Tween Tween)> _parts = [];
    private double _lastStart;
    private float _position;

    /// <summary>After all that is there.</summary>
    public Sequence Append(Tween tween) => Insert(Seconds, tween);

    /// <summary>Together with the one before.</summary>
    public Sequence Join(Tween tween) => Insert(_lastStart, tween);

    /// <summary>At a time of its own.</summary>
    public Sequence Insert(double start, Tween tween)
    {
        tween.IsPart = true;
        var at = _parts.Count;
        while (at > 0 && _parts[at - 1].Start > start) at--;
        _parts.Insert(at, (start, tween));
        _lastStart = start;
        Seconds = MathF.Max(Seconds, (float)(start + tween.Length));
        return this;
    }

    /// <summary>A rest after all that is there.</summary>
    public Sequence Interval(float seconds)
    {
        _lastStart = Seconds;
        Seconds += seconds;
        return this;
    }

    /// <summary>A call after all that is there.</summary>
    public Sequence Call(Action call) => Append(new Sequence().OnComplete(call));

    /// <summary>Its parts are stopped one by one; the rest goes on.</summary>
    internal override bool Changes(object target)
    {
        foreach (var (_, tween) in _parts)
            if (tween.Changes(target)) tween.Kill();
        return base.Changes(target);
    }

    internal override void Reset()
    {
        base.Reset();
        _position = 0;
        foreach (var (_, tween) in _parts) tween.Reset();
    }

    private protected override void Begin() { }

    private protected override void Show(float seconds)
    {
        var isForward = seconds >= _position;
        _position = seconds;
        if (isForward) Play(seconds);
        else Return(seconds);
    }

    private protected override void Rewind() => Show(0);

    private void Play(float seconds)
    {
        for (var (i, restarts) = (0, Restarts); i < _parts.Count && _parts[i].Start <= seconds && IsPlaying && Restarts == restarts; i++)
        {
            var (start, tween) = _parts[i];
            tween.PlayTo(seconds == Seconds ? Math.Max(tween.Length, seconds - start) : seconds - start); // rounding leaves nobody unfinished
        }
    }

    /// <summary>The last first, so that each start value is as it was.</summary>
    private void Return(float seconds)
    {
        for (var i = _parts.Count - 1; i >= 0; i--)
        {
            var (start, tween) = _parts[i];
            if (start + tween.Length > seconds || start >= seconds) tween.ReturnTo(Math.Max(0, seconds - start));
        }
    }
}
