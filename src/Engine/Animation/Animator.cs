namespace MAVRO.Engine.Animation;

/// <summary>Moves its object and all below it by the states of a graph. Unknown parameters and states are passed over, so that one caller suits many graphs.</summary>
public sealed partial class Animator : Component, IAnimated
{
    private const int MostSteps = 8;

    [Authored] private AnimatorController? _controller;
    private readonly List<ClipEvent> _events = [];
    private PoseMixer? _mixer;
    private GraphPlan? _plan;
    private LayerPlayback[] _layers = [];
    private BoundClip[][] _clips = [];
    private StateBehaviour[][] _behaviours = [];
    private bool _isStepping;
    private float _owed;

    /// <summary>Another version of the same graph keeps parameters, states, weights and behaviours. Another graph starts afresh, but keeps the values of parameters it knows by name.</summary>
    public AnimatorController? Controller
    {
        get => _controller;
        set
        {
            _controller = value;
            SetUp();
        }
    }

    /// <summary>1 is normal, 0 stands still.</summary>
    [Authored] public float Speed { get; set; } = 1;

    /// <summary>Goes on while the game is slowed or paused.</summary>
    [Authored] public bool Unscaled { get; set; }

    /// <summary>The same number for the same name, in every run of the program: what code keeps of parameters and states.</summary>
    public static int IdOf(string name)
    {
        var id = 2166136261u;
        foreach (var letter in name) id = (id ^ letter) * 16777619;
        return (int)id;
    }

    /// <summary>Moves on at once, and shows it. Within one of its own callbacks it waits until the step is done.</summary>
    public void Advance(float seconds)
    {
        _owed += seconds;
        if (_isStepping || !SetUp()) return;
        _isStepping = true;
        try
        {
            for (var i = 0; i < MostSteps; i++) // a callback may ask for more, but not for ever
            {
                (seconds, _owed) = (_owed, 0);
                Step(seconds);
                if (_owed == 0) break;
            }
        }
        finally
        {
            _isStepping = false;
            _owed = 0;
        }
    }

    /// <summary>To call when objects that clips move came or went.</summary>
    public void Rebind()
    {
        _mixer?.Forget();
    }

    void IAnimated.Animate(Clock clock)
    {
        var seconds = Unscaled ? clock.UnscaledDelta : clock.Delta;
        if (_direct is { IsStopped: false }) ShowDirect(seconds);
        else if (_controller != null) Advance(seconds * Speed);
    }

    protected internal override void OnCreated() => SetUp();

    protected internal override void OnEnabled() => Stage.Current.Part<AnimationStep>().Add(this);

    /// <summary>Switched off alone, it holds its pose and goes on later. With its object, it begins anew; the parameters stay.</summary>
    protected internal override void OnDisabled()
    {
        Stage.Current.Part<AnimationStep>().Remove(this);
        if (SceneObject.ActiveInHierarchy) return;
        foreach (var layer in _layers) layer.Clear();
    }

    internal ReadOnlySpan<StateBehaviour> BehavioursOf(NodePlan node) => _behaviours[node.Number];

    internal BoundClip[] ClipsOf(StatePlan state) => _clips[state.Number];

    private void Step(float seconds)
    {
        var plan = _plan;
        foreach (var layer in _layers)
        {
            layer.Step(seconds);
            if (_plan != plan) return; // a callback changed the graph: the next step starts it
        }
        ForgetConsumed();

        _events.Clear();
        _mixer!.Bind(); // not earlier: a rig makes its bones when it is created
        _mixer.Begin();
        foreach (var layer in _layers)
        {
            if (layer.IsActive) layer.Mix(_mixer, _clips, _events);
            layer.ForgetStarts();
        }
        _mixer.Apply();
        for (var i = 0; i < _events.Count; i++) _events[i].Raise(SceneObject);
    }

    /// <summary>Brings everything in line with the controller. False without one.</summary>
    private bool SetUp()
    {
        if (_controller?.Graph.Plan is not { } plan || SceneObject == null) return false;
        if (_plan == plan && _shown == _controller) return true;
        _mixer ??= new(SceneObject, restores: true);
        if (_plan != plan) SetUpGraph(plan);
        _shown = _controller;
        ChooseClips();
        return true;
    }

    private void SetUpGraph(GraphPlan plan)
    {
        KeepParameters(plan);
        _plan = plan;
        _clips = new BoundClip[plan.NodeCount][];
        _behaviours = new StateBehaviour[plan.NodeCount][];
        _layers = [.. plan.Layers.Select((layer, i) => new LayerPlayback(this, layer, i))];
        _mixer!.SetMasks([.. plan.Layers.Select(layer => layer.Source.Mask)]);
        foreach (var layer in plan.Layers)
            foreach (var node in layer.Nodes) _behaviours[node.Number] = [.. node.Node.Behaviours.Select(behaviour => ValueCopy.Record(behaviour)!)];
        foreach (var behaviour in _behaviours.SelectMany(all => all)) behaviour.OnCreated(this);
    }

    private void ChooseClips()
    {
        foreach (var layer in _plan!.Layers)
        {
            foreach (var state in layer.States)
            {
                ref var bound = ref _clips[state.Number];
                bound ??= new BoundClip[state.Source.Clips.Count];
                for (var i = 0; i < bound.Length; i++) bound[i] = _mixer!.Take(_controller!.Choose(state.Source.Clips[i]));
            }
        }
    }
}
