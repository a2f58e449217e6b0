using MAVRO.Base.Chance;

namespace MAVRO.Presentation.Animation;

/// <summary>How often a clip is chosen among others.</summary>
[Authored]
public sealed class AnimationConstraint : IWeightedElement
{
    private string _clip = "";
    private int _weight = 1;

    public AnimationConstraint() { }

    public AnimationConstraint(string clip) => _clip = clip;

    public string Clip => _clip;
    public int Weight => _weight;
}

/// <summary>Something that has a say in which clips a state may choose.</summary>
public interface IAnimationConstraintProvider
{
    IReadOnlyList<string> Animations { get; }
    IReadOnlyList<AnimationConstraint> Constraints { get; }
}

/// <summary>The clips that one state may choose from.</summary>
[Authored]
public sealed class AnimatorStateConstraints : IAnimationConstraintProvider
{
    private string _state = "";
    private List<string> _animations = [];
    private List<AnimationConstraint> _constraints = [];

    public string State { get => _state; set => _state = value; }
    public List<string> Animations { get => _animations; set => _animations = value; }

    /// <summary>Unless weights are written, every clip has the same chance.</summary>
    public List<AnimationConstraint> Constraints
    {
        get => _constraints.Count > 0 ? _constraints : _animations.ConvertAll(clip => new AnimationConstraint(clip));
        set => _constraints = value;
    }

    IReadOnlyList<string> IAnimationConstraintProvider.Animations => Animations;
    IReadOnlyList<AnimationConstraint> IAnimationConstraintProvider.Constraints => Constraints;
}
