namespace MAVRO.Engine.Tweens;

/// <summary>
/// Changes something over time, from its value at the first step. It runs by itself from the next pass of tweens on, and ends silently when its target is destroyed.
/// The handle may be kept for as long as one likes, and <see cref="Restart"/> plays it again: what moves often in a run is made once.
/// </summary>
public abstract partial class Tween
{
    private readonly object? _target;
    private KeyCurve? _curve;
    private Ease _ease = Ease.OutQuad;
    private Action? _stepped, _completed;
    private double _time;
    private float _delay;
    private int _rounds = 1, _round;
    private bool _turnsBack, _hasBegun, _isComplete, _isKilled;

    private protected Tween(object? target, float seconds)
    {
        (_target, Seconds) = (target, seconds);
        Stage.Current.Part<TweenPlayer>().Add(this);
    }

    /// <summary>From the start, delay included, to the end of the last round.</summary>
    public double Length => _delay + (double)MathF.Max(0, Seconds) * _rounds;

    /// <summary>Not killed and not at its end, nor is its target gone. True also while paused.</summary>
    public bool IsPlaying => !_isKilled && !_isComplete && _target is not EngineObject { IsDead: true };

    public bool IsPaused { get; set; }

    internal bool IsLate { get; private set; }
    internal bool IsUnscaled { get; private set; }

    /// <summary>A sequence moves it.</summary>
    internal bool IsPart { get; set; }

    /// <summary>How often it was restarted: what was under way before knows by it that it is over.</summary>
    internal int Restarts { get; private set; }

    /// <summary>One round, without the delay.</summary>
    private protected float Seconds { get; set; }

    /// <summary>Out-quad unless said otherwise.</summary>
    public Tween With(Ease ease)
    {
        (_ease, _curve) = (ease, null);
        return this;
    }

    /// <summary>Follows a curve over 0 to 1. None is linear.</summary>
    public Tween With(KeyCurve? curve)
    {
        (_ease, _curve) = (Ease.Linear, curve);
        return this;
    }

    /// <summary>Nothing is read or written before the delay is over.</summary>
    public Tween After(float seconds)
    {
        _delay = seconds;
        return this;
    }

    /// <summary>Plays several rounds, without a number for ever. With <paramref name="backAndForth"/> every other one goes back.</summary>
    public Tween Repeat(int rounds = int.MaxValue, bool backAndForth = false)
    {
        (_rounds, _turnsBack) = (rounds, backAndForth);
        return this;
    }

    /// <summary>Goes on while the game's time stands still.</summary>
    public Tween Unscaled()
    {
        IsUnscaled = true;
        return this;
    }

    /// <summary>Moves after the late updates.</summary>
    public Tween Late()
    {
        IsLate = true;
        return this;
    }

    /// <summary>After every step, also the last.</summary>
    public Tween OnStep(Action call)
    {
        _stepped += call;
        return this;
    }

    public Tween OnComplete(Action call)
    {
        _completed += call;
        return this;
    }

    /// <summary>Stops where it is. Nobody is told.</summary>
    public void Kill() => _isKilled = true;

    /// <summary>Plays as if it were made now, whether it is running, complete or killed: the start value is read anew.</summary>
    public void Restart()
    {
        Reset();
        Stage.Current.Part<TweenPlayer>().Add(this);
    }

    /// <summary>Goes to the end at once and says so. An endless one only stops.</summary>
    public void Complete()
    {
        if (!IsPlaying) return;
        if (_rounds == int.MaxValue) Kill();
        else PlayTo(Length);
    }

    internal virtual bool Changes(object target) => _target == target;

    internal virtual void Reset()
    {
        _time = 0;
        _round = 0;
        _hasBegun = false;
        _isComplete = false;
        _isKilled = false;
        IsPaused = false;
        Restarts++;
    }

    internal void Advance(float seconds)
    {
        if (!IsPaused && IsPlaying) PlayTo(_time + seconds);
    }

    internal void PlayTo(double time)
    {
        if (!IsPlaying) return;
        var restarts = Restarts;
        try
        {
            Seek(time);
        }
        catch (Exception e)
        {
            _isKilled = true; // it would fail again in every frame
            Stage.Report(_target as EngineObject, e);
        }
        if (!IsPlaying || Restarts != restarts || time < Length) return;
        _isComplete = true;
        _completed.Raise();
    }

    /// <summary>For a sequence that runs backwards.</summary>
    internal void ReturnTo(double time)
    {
        _isComplete = false;
        if (!_hasBegun || !IsPlaying) return;
        _round = Seconds > 0 ? (int)Math.Clamp((time - _delay) / Seconds, 0, _rounds - 1) : 0;
        if (Seconds > 0) Seek(time);
    }

    /// <summary>Reads the start value.</summary>
    private protected abstract void Begin();

    /// <summary>Shows the state at a time within the round.</summary>
    private protected abstract void Show(float seconds);

    /// <summary>A new round starts from the beginning.</summary>
    private protected virtual void Rewind() { }

    private protected float ShareAt(float seconds)
    {
        var share = Seconds > 0 ? seconds / Seconds : 1;
        return _curve?.At(share) ?? _ease.At(share);
    }

    private void Seek(double time)
    {
        _time = time;
        if (!_hasBegun)
        {
            if (time < _delay) return;
            _hasBegun = true;
            Begin();
        }
        var run = Math.Max(0, time - _delay);
        var round = Seconds > 0 ? (int)Math.Min(run / Seconds, _rounds - 1) : _rounds - 1;
        for (; _round < round && Seconds > 0 && !_isKilled; _round++)
        {
            Show(GoesBack(_round) ? 0 : Seconds);
            if (!_turnsBack) Rewind();
        }
        if (_isKilled) return;
        var within = (float)Math.Min(run - (double)round * Seconds, Seconds);
        Show(GoesBack(round) ? Seconds - within : within);
        _stepped.Raise();
    }

    private bool GoesBack(int round) => _turnsBack && round % 2 == 1;
}
