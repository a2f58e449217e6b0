using MAVRO.App.Scenes;
using MAVRO.Base.Json;

namespace MAVRO.Track.Mutators;

/// <summary>Changes the runs of one scene, as game data wants it.</summary>
public abstract class Mutator
{
    public abstract MutatorKind Kind { get; }
    public int InstanceId { get; private set; }

    public void Initialize(int instanceId, JsonDict settings)
    {
        InstanceId = instanceId;
        OnInitialize(settings);
    }

    protected virtual void OnInitialize(JsonDict settings) { }
    public virtual void Enable() { }
    public virtual void Disable() { }

    /// <summary>Once, while the scene starts.</summary>
    public virtual void Prepare(SceneContext scene) { }
}

/// <summary>Stands for what this version of the game doesn't know.</summary>
public sealed class DummyMutator : Mutator
{
    public override MutatorKind Kind => MutatorKind.None;
}
