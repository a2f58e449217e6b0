using System.Collections.Immutable;

namespace MAVRO.Engine.Animation;

public sealed partial class Animator
{
    private AnimatorController? _shown;
    private float[] _values = [];
    private bool[] _consumed = [];

    /// <summary>In the order of the graph: triggers, bools, ints, floats.</summary>
    public ImmutableArray<AnimatorParameter> Parameters => SetUp() ? _plan!.Parameters : [];

    public int LayerCount => SetUp() ? _layers.Length : 0;

    /// <summary>The trigger waits until a transition takes it, or until it is reset.</summary>
    public void SetTrigger(int id) => Set(id, 1);
    public void SetTrigger(string name) => Set(IdOf(name), 1);
    public void ResetTrigger(int id) => Set(id, 0);
    public void ResetTrigger(string name) => Set(IdOf(name), 0);
    public void SetBool(int id, bool value) => Set(id, value ? 1 : 0);
    public void SetBool(string name, bool value) => Set(IdOf(name), value ? 1 : 0);
    public void SetInt(int id, int value) => Set(id, value);
    public void SetInt(string name, int value) => Set(IdOf(name), value);
    public void SetFloat(int id, float value) => Set(id, value);
    public void SetFloat(string name, float value) => Set(IdOf(name), value);

    /// <summary>For a trigger: whether it waits.</summary>
    public bool GetBool(int id) => Get(id) != 0;
    public bool GetBool(string name) => Get(IdOf(name)) != 0;
    public int GetInt(int id) => (int)Get(id);
    public int GetInt(string name) => (int)Get(IdOf(name));
    public float GetFloat(int id) => Get(id);
    public float GetFloat(string name) => Get(IdOf(name));

    /// <summary>-1 if there is no such layer.</summary>
    public int LayerIndex(string name) => SetUp() ? Array.FindIndex(_layers, layer => layer.Plan.Source.Name == name) : -1;
    public string LayerName(int layer) => LayerAt(layer)?.Plan.Source.Name ?? "";
    public float GetLayerWeight(int layer) => LayerAt(layer)?.Weight ?? 0;

    /// <summary>The first layer stays at 1.</summary>
    public void SetLayerWeight(int layer, float weight)
    {
        if (layer > 0 && LayerAt(layer) is { } found) found.Weight = Math.Clamp(weight, 0, 1);
    }

    /// <summary>The state a layer is in, or is going to. None before the first frame.</summary>
    public AnimatorStateInfo? GetState(int layer = 0) => LayerAt(layer)?.Current;

    /// <summary>Whether one state is fading into the next.</summary>
    public bool IsInTransition(int layer = 0) => LayerAt(layer)?.IsInTransition ?? false;

    /// <summary>Adds the clips that show on a layer, with their weights; on request only those of the present state.</summary>
    public void GetClips(int layer, List<PlayingClip> into, bool currentOnly = false) => LayerAt(layer)?.GetClips(_clips, into, currentOnly);

    /// <summary>Goes to a state at once. Without an id: to the present one, at another time.</summary>
    /// <param name="layer">-1 means every layer that has such a state.</param>
    /// <param name="time">1 is the end of the state's length.</param>
    public void Play(int state, int layer = -1, float time = 0)
    {
        for (var i = 0; i < LayerCount; i++)
            if ((layer == i || layer < 0) && StateAt(i, state) is { } found) _layers[i].Play(found, time);
    }

    public void Play(string state, int layer = -1, float time = 0) => Play(state == "" ? 0 : IdOf(state), layer, time);

    /// <summary>Blends into a state without a transition in the graph.</summary>
    public void CrossFade(string state, float seconds, int layer = 0)
    {
        if (LayerAt(layer) != null && StateAt(layer, IdOf(state)) is { } found) _layers[layer].CrossFade(found, seconds);
    }

    /// <summary>Lets a clip call this object alone. In place of what an earlier call gave it.</summary>
    public void SetClipEvents(AnimationClip clip, IEnumerable<ClipEvent> events)
    {
        if (!SetUp()) return;
        var own = _mixer!.Take(clip).OwnEvents;
        own.Clear();
        own.AddRange(events.OrderBy(called => called.At));
        foreach (var called in own) called.Prepare(SceneObject);
    }

    /// <summary>Adds all behaviours of a class or interface.</summary>
    public List<T> GetBehaviours<T>(List<T>? into = null) where T : class
    {
        into ??= [];
        if (!SetUp()) return into;
        foreach (var node in _behaviours)
            foreach (var behaviour in node)
                if (behaviour is T found) into.Add(found);
        return into;
    }

    internal float ValueAt(int place) => _values[place];

    internal bool Hold(Condition[] conditions, int layer)
    {
        foreach (var condition in conditions)
            if (!condition.Holds(_values[condition.Parameter]) || (_plan!.Owners[condition.Parameter] < layer && !_consumed[condition.Parameter])) return false;
        return true;
    }

    /// <summary>Triggers that a transition took. The layers above see them until the step ends.</summary>
    internal void Consume(Condition[] conditions)
    {
        foreach (var condition in conditions)
            if (_plan!.Parameters[condition.Parameter].Kind == ParameterKind.Trigger) _consumed[condition.Parameter] = true;
    }

    private void ForgetConsumed()
    {
        for (var i = 0; i < _consumed.Length; i++)
            if (_consumed[i]) (_values[i], _consumed[i]) = (0, false);
    }

    private void Set(int id, float value)
    {
        if (SetUp() && _plan!.PlaceOf(id) is >= 0 and var place) _values[place] = value;
    }

    private float Get(int id) => SetUp() && _plan!.PlaceOf(id) is >= 0 and var place ? _values[place] : 0;

    private LayerPlayback? LayerAt(int layer) => layer >= 0 && layer < LayerCount ? _layers[layer] : null;

    private StatePlan? StateAt(int layer, int state) => _layers[layer].Plan.Find(state == 0 ? _layers[layer].Current?.Id ?? 0 : state);

    private void KeepParameters(GraphPlan plan)
    {
        float[] values = [.. plan.Parameters.Select(parameter => parameter.Default)];
        for (var i = 0; i < values.Length; i++)
            if (_plan?.PlaceOf(plan.Parameters[i].Id) is >= 0 and var known) values[i] = _values[known];
        (_values, _consumed) = (values, new bool[values.Length]);
    }
}
