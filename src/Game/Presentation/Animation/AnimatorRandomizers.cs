/*
 * Picks a number and writes it to an animator parameter by which a graph can choose a clip.
 * Entering a state or machine leads to SetParameter, which asks the subclass for an index, handing
 * it the shared random, and lets Write store it as int or float. ConstrainedAnimationSelector
 * draws by weights that UpdateAnimationConstraints must have handed over before the state is
 * entered; they stay until replaced or Reset.
 */
using MAVRO.Base.Chance;
using MAVRO.Base.Logging;
using MAVRO.Engine.Animation;

namespace MAVRO.Presentation.Animation;

/// <summary>Chooses one of several clips for its state by writing a parameter.</summary>
public abstract class BaseAnimatorRandomizer : StateBehaviour
{
    [Authored] private string _selectionParameter = "";

    public void SetParameter(Animator animator) => Write(animator, GetRandomAnimation(MavroRandomContainer.Instance.Random));

    public virtual void Reset(Animator animator) => Write(animator, 0);

    public abstract int GetRandomAnimation(MavroRandom? random);

    private void Write(Animator animator, int index)
    {
        if (GetParameterType(animator, _selectionParameter) == ParameterKind.Int) animator.SetInt(_selectionParameter, index);
        else animator.SetFloat(_selectionParameter, index);
    }

    /// <summary>
    /// A name the animator lacks counts as Int, so Write then goes through SetInt.
    /// </summary>
    private static ParameterKind GetParameterType(Animator animator, string name)
    {
        foreach (var parameter in animator.Parameters)
            if (parameter.Name == name) return parameter.Kind;
        return ParameterKind.Int;
    }
}

/// <summary>Draws one of so many options, each with the same chance.</summary>
public sealed class AnimatorRandomizer : BaseAnimatorRandomizer
{
    [Authored] private int _options;
    [Authored] private ParameterSetMode _mode;

    public override int GetRandomAnimation(MavroRandom? random)
    {
        if (random != null) return random.Range(0, _options);
        EngineLog.Error("AnimatorRandomizer: MavroRandom not assigned! Returning 0 (default);");
        return 0;
    }

    protected override void OnMachineEntered(Animator animator, int layer)
    {
        if (_mode == ParameterSetMode.OnStateMachineEnter) SetParameter(animator);
    }

    protected override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer)
    {
        // A state on a layer without weight must not change a parameter that a visible layer may
        // be using.
        if (_mode == ParameterSetMode.OnStateEnter && AnimatorLayerUtility.IsLayerActive(animator, layer)) SetParameter(animator);
    }
}

/// <summary>One of its clips, by weights that a board or an outfit may set.</summary>
public sealed class ConstrainedAnimationSelector : BaseAnimatorRandomizer
{
    [Authored] private AnimationClip[] _animations = [];
    [Authored] private string _state = "";
    [Authored] private Action? _onAnimationSelected;
    [Authored] private bool _defaultToFirst;
    private IReadOnlyList<AnimationConstraint> _constraints = [];

    /// <summary>What constraints call the state it is on.</summary>
    public string State => _state;

    /// <summary>
    /// Null, for the provider or its list, clears the weights and so brings back the first clip or
    /// the unweighted draw.
    /// </summary>
    public void UpdateAnimationConstraints(IAnimationConstraintProvider? provider) => _constraints = provider?.Constraints ?? [];

    public override void Reset(Animator animator)
    {
        base.Reset(animator);
        UpdateAnimationConstraints(null);
    }

    /// <summary>-1 if the chosen clip is none of its own.</summary>
    public override int GetRandomAnimation(MavroRandom? random)
    {
        // Asked before the random is, so a selector without constraints that defaults to its first
        // clip needs no random and logs no error.
        if (_constraints.Count == 0 && _defaultToFirst) return 0;
        if (random == null)
        {
            EngineLog.Error($"ConstrainedAnimationSelector: MavroRandom not assigned! Returning 0 (default); State {_state}");
            return 0;
        }
        // The clip is matched by name and its place in _animations is the result: with clips A, B
        // and C, a chosen C gives 2.
        return random.WeightedElement(_constraints) is { } chosen
            ? Array.FindIndex(_animations, clip => clip.Name == chosen.Clip)
            : random.RandomElementIndex(_animations); // none given, or none that weighs anything
    }

    protected override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer)
    {
        if (!AnimatorLayerUtility.IsLayerActive(animator, layer)) return;
        SetParameter(animator);
        // Raised after the write, so listeners find the new number in the animator.
        _onAnimationSelected.Raise();
    }
}
