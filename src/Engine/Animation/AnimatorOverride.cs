namespace MAVRO.Engine.Animation;

/// <summary>The same graph with other clips. An animator that changes between the two keeps its parameters, states and behaviours.</summary>
public sealed class AnimatorOverride : AnimatorController
{
    /// <summary>The graph, or another override to go on from.</summary>
    [Authored] public AnimatorController Base { get; private set; }

    /// <summary>A model file, whose clips take the place of those with the same names.</summary>
    [Authored] public DataAsset? Set { get; private set; }

    /// <summary>Single clips to exchange. They win over the set.</summary>
    [Authored] public List<ClipSwap> Swaps { get; private set; } = [];

    internal override AnimatorGraph Graph => Base.Graph;

    internal override AnimationClip Choose(AnimationClip clip)
    {
        clip = Base.Choose(clip);
        foreach (var swap in Swaps)
            if (swap.Clip == clip) return swap.With;
        return (Set as IPartedAsset)?.Part(clip.Name) as AnimationClip ?? clip;
    }
}

/// <summary>One clip in the place of another.</summary>
[Authored]
public sealed class ClipSwap
{
    public AnimationClip Clip, With;
}
