namespace MAVRO.Engine.Animation;

/// <summary>A state, or a machine of states.</summary>
[Authored]
public abstract class AnimatorNode
{
    /// <summary>Unlike all others in its layer.</summary>
    public string Name = "";
    public List<StateBehaviour> Behaviours = [];
}

/// <summary>Something an animator does until a transition ends it.</summary>
[Authored]
public sealed class AnimatorState : AnimatorNode
{
    /// <summary>One clip, or several of which a parameter chooses. None: nothing moves.</summary>
    public List<AnimationClip> Clips = [];

    /// <summary>The parameter that chooses among several clips. Between two places, both play in step.</summary>
    public string By = "";

    /// <summary>The parameter's value at which each clip plays alone. Unless written: 0, 1, 2 ...</summary>
    public List<float> Places = [];

    /// <summary>Unless written, as the first clip does.</summary>
    public bool? Loops;
    public float Speed = 1;

    /// <summary>A parameter that multiplies the speed.</summary>
    public string SpeedBy = "";
}

/// <summary>States that belong together. Whoever goes to the machine enters its first state, unless a transition from "Entry" knows better.</summary>
[Authored]
public class AnimatorMachine : AnimatorNode
{
    public List<AnimatorNode> States = [];

    /// <summary>Tried in this order, those of outer machines first.</summary>
    public List<AnimatorTransition> Transitions = [];
}

/// <summary>The outermost machine of one layer.</summary>
[Authored]
public sealed class AnimatorLayer : AnimatorMachine
{
    /// <summary>To begin with. The first layer always counts fully.</summary>
    public float Weight;

    /// <summary>Bones and other objects that the layer moves, each with all below it. None: everything. Clips of a layer with a mask call nothing: what the whole body does is heard already.</summary>
    public List<string> Mask = [];

    /// <summary>What its clips leave alone goes back to rest, and not on with the layers below.</summary>
    public bool Covers;
}

/// <summary>A way from one state to another.</summary>
[Authored]
public sealed class AnimatorTransition
{
    /// <summary>States and machines it leads from. None: all of this machine. "Entry": whoever enters the machine.</summary>
    public List<string> From = [];

    /// <summary>Any state or machine of the layer. None: the triggers are taken, and the state goes on.</summary>
    public string To = "";

    /// <summary>All must hold: <c>Jump, !Falling, LandSpeed above 20, StumbleType = 1</c>.</summary>
    public List<string> When = [];

    /// <summary>Not before the state has played this much of its length.</summary>
    public float? At;

    /// <summary>Seconds in which one state blends into the next.</summary>
    public float Fade;

    /// <summary>Where in its length the next state begins.</summary>
    public float Start;
}
