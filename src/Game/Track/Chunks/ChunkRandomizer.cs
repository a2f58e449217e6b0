using MAVRO.Base.Chance;

namespace MAVRO.Track.Chunks;

/// <summary>Makes each use of a chunk a little different.</summary>
public abstract class ChunkRandomizer : Component
{
    private SceneObject[] _hidden = [];

    /// <summary>When the chunk is made. Scenery calls it before every use.</summary>
    public virtual void Initialize() { }
    public abstract void ApplyRandomizer(MavroRandom random);

    /// <summary>Those right below, switched off, to choose from.</summary>
    protected SceneObject[] HideChildren()
    {
        if (_hidden.Length != SceneObject.Children.Count) _hidden = new SceneObject[SceneObject.Children.Count];
        for (var i = 0; i < _hidden.Length; i++) (_hidden[i] = SceneObject.Children[i]).Active = false;
        return _hidden;
    }
}
