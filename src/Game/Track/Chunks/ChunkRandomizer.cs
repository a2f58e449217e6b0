using MAVRO.Foundation.Chance;

namespace MAVRO.Track.Chunks;

/// <summary>Makes each use of a chunk a little different.</summary>
public abstract class ChunkRandomizer : Component
{
    /// <summary>Once, when the chunk is made.</summary>
    public virtual void Initialize() { }
    public abstract void ApplyRandomizer(MavroRandom random);

    /// <summary>Those right below, switched off, to choose from.</summary>
    protected SceneObject[] HideChildren()
    {
        var children = new SceneObject[SceneObject.Children.Count];
        for (var i = 0; i < children.Length; i++) (children[i] = SceneObject.Children[i]).Active = false;
        return children;
    }
}
