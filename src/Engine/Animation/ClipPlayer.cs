namespace MAVRO.Engine.Animation;

/// <summary>Plays clips by name on its object, for things too simple for a graph. When a clip ends, everything stays where it put it.</summary>
public sealed class ClipPlayer : Component, IAnimated
{
    private static readonly Predicate<ClipState> _isEnabled = state => state.Enabled;

    [Authored] private AnimationClip? _clip;
    [Authored] private List<AnimationClip> _clips = [];
    private readonly List<ClipEvent> _events = new(2);
    private readonly List<ClipState> _queue = [];
    private List<ClipState>? _states;
    private PoseMixer? _mixer;

    /// <summary>A clip reached its end. Looping ones never do.</summary>
    [Authored] public event Action? Ended;

    /// <summary>What plays when nobody says which.</summary>
    public AnimationClip? Clip
    {
        get => _clip;
        set
        {
            _clip = value;
            if (value != null) Add(value);
        }
    }

    /// <summary>Whenever the object is switched on.</summary>
    [Authored] public bool PlaysAtOnce { get; set; } = true;

    /// <summary>Goes on while the game is slowed or paused.</summary>
    [Authored] public bool Unscaled { get; set; }

    public bool IsPlaying => States.Exists(_isEnabled);

    private List<ClipState> States
    {
        get
        {
            if (_states != null) return _states;
            _states = [];
            if (_clip != null) Add(_clip);
            foreach (var clip in _clips) Add(clip);
            return _states;
        }
    }

    /// <summary>The state of a clip by its name. None if the player has no such clip.</summary>
    public ClipState? this[string name]
    {
        get
        {
            foreach (var state in States)
                if (state.Name == name) return state;
            return null;
        }
    }

    /// <summary>Nothing happens if there is a clip of this name.</summary>
    public void Add(AnimationClip clip, string? name = null)
    {
        if (this[name ?? clip.Name] == null) States.Add(new(clip, name ?? clip.Name));
    }

    /// <summary>Starts a clip from its beginning and ends all others. False if there is no such clip.</summary>
    [Authored]
    public bool Play(string name)
    {
        if (this[name] is not { } state) return false;
        Stop();
        Start(state);
        return true;
    }

    public bool Play() => _clip != null && Play(_clip.Name);

    /// <summary>Plays a clip when the present one has ended.</summary>
    public void Queue(string name)
    {
        if (this[name] is not { } state) return;
        if (IsPlaying) _queue.Add(state);
        else Start(state);
    }

    /// <summary>Everything stays where it is, and the next play begins anew.</summary>
    [Authored]
    public void Stop()
    {
        _queue.Clear();
        foreach (var state in States) (state.Enabled, state.Time) = (false, 0);
    }

    /// <summary>Back to the beginning, playing or not.</summary>
    public void Rewind()
    {
        foreach (var state in States) state.Time = 0;
    }

    /// <summary>Shows the enabled clips as they stand, now.</summary>
    public void Sample()
    {
        _mixer ??= new(SceneObject, restores: false);
        foreach (var state in States)
            if (state.Enabled) _mixer.Take(state.Clip);
        _mixer.Bind();
        _mixer.Begin();
        _mixer.BeginLayer(0);
        foreach (var state in States)
            if (state.Enabled) _mixer.Add(_mixer.Take(state.Clip), state.TimeInRound, state.Weight);
        _mixer.EndLayer(1);
        _mixer.Apply();
    }

    void IAnimated.Animate(Clock clock)
    {
        if (!IsPlaying) return;
        var seconds = Unscaled ? clock.UnscaledDelta : clock.Delta;
        _events.Clear();
        for (var i = 0; i < States.Count; i++)
            if (States[i].Enabled) Move(States[i], seconds);
        Sample();
        for (var i = 0; i < _events.Count; i++) _events[i].Raise(SceneObject);
        EndFinished();
    }

    internal override void Anticipate()
    {
        _mixer ??= new(SceneObject, restores: false);
        foreach (var state in States) _mixer.Take(state.Clip);
        if (SceneObject.GetBelow<Rig>(inactive: true) == null) _mixer.Bind(); // bones are there only when their rig is created
    }

    protected internal override void OnEnabled()
    {
        Stage.Current.Part<AnimationStep>().Add(this);
        if (PlaysAtOnce && !IsPlaying) Play();
    }

    protected internal override void OnDisabled()
    {
        Stage.Current.Part<AnimationStep>().Remove(this);
        if (!SceneObject.ActiveInHierarchy) Stop();
    }

    private static void Start(ClipState state) => (state.Enabled, state.Time, state.Weight) = (true, state.Speed < 0 ? state.Length : 0, 1);

    private void Move(ClipState state, float seconds)
    {
        var from = state.NormalizedTime;
        if (!state.Starts) state.Time += seconds * state.Speed;
        if (state.Weight > 0) state.Clip.CollectEvents(state.Clip.Events, from, state.NormalizedTime, state.Loops, state.Starts, _events);
        state.Time = state.TimeInRound; // beside a time of days, the step of a frame is lost
        state.Starts = false;
    }

    private void EndFinished()
    {
        for (var i = 0; i < States.Count; i++)
        {
            var state = States[i];
            if (!state.Enabled || state.Starts || !state.IsOver) continue;
            (state.Enabled, state.Time) = (false, 0);
            if (_queue.Count > 0 && !IsPlaying)
            {
                Start(_queue[0]);
                _queue.RemoveAt(0);
            }
            Ended.Raise();
        }
    }
}
