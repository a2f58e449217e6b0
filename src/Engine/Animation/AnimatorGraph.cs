namespace MAVRO.Engine.Animation;

/// <summary>States with their clips, and the ways between them. Code only sets parameters.</summary>
public sealed class AnimatorGraph : AnimatorController
{
    /// <summary>Names of parameters. A trigger waits until a transition takes it.</summary>
    [Authored] public List<string> Triggers { get; private set; } = [];

    /// <summary>Names of parameters, with a value to begin with where it isn't 0: <c>Speed=1</c>.</summary>
    [Authored] public List<string> Bools { get; private set; } = [];

    /// <inheritdoc cref="Bools"/>
    [Authored] public List<string> Ints { get; private set; } = [];

    /// <inheritdoc cref="Bools"/>
    [Authored] public List<string> Floats { get; private set; } = [];

    /// <summary>Each has a state of its own and lies over the ones before.</summary>
    [Authored] public List<AnimatorLayer> Layers { get; private set; } = [];

    internal override AnimatorGraph Graph => this;

    /// <summary>All names looked up. A newer text of the graph makes a new one.</summary>
    internal GraphPlan Plan { get => field ??= new(this); private set; }

    internal override AnimationClip Choose(AnimationClip clip) => clip;

    protected internal override void OnLoaded() => Plan = new(this);
}
