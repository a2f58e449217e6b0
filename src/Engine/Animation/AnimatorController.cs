namespace MAVRO.Engine.Animation;

/// <summary>What an <see cref="Animator"/> runs on: a graph, or a graph with other clips.</summary>
public abstract class AnimatorController : DataAsset
{
    /// <summary>All clips it can play, each once.</summary>
    public IEnumerable<AnimationClip> Clips => Graph.Plan.Clips.Select(Choose).Distinct();

    internal abstract AnimatorGraph Graph { get; }

    /// <summary>By its exact name.</summary>
    public AnimationClip? FindClip(string name) => Clips.FirstOrDefault(clip => clip.Name == name);

    /// <summary>The clip to play where the graph names this one.</summary>
    internal abstract AnimationClip Choose(AnimationClip clip);
}
