using MAVRO.Economy.Conditions;
using MAVRO.Run.GameModes;
using MAVRO.Track.Mutators;

namespace MAVRO.App.Scenes;

/// <summary>A scene whose runs can be altered by its game mode.</summary>
public abstract class GameSceneContext : SceneContext, IMutatorScene
{
    protected readonly MutatorController _mutators = new();

    public void AddMutatorAsset<T>(string assetId, bool required) where T : EngineObject => AddPreloadedAsset<T>(assetId, required);

    public abstract void AddThemeDependedAsset<T>(string assetId, IThemedAssetMutator mutator) where T : EngineObject;

    public override void Deactivate()
    {
        base.Deactivate();
        _mutators.RemoveAllMutators();
    }

    protected virtual void AddMutators()
    {
        foreach (var mutator in GetInfo<GameModeInfo>()?.Entry.Mutators ?? []) AddMutator(mutator);
    }

    /// <summary>Prepared at once, and enabled with all others when the scene is ready.</summary>
    protected void AddMutator(MutatorData data)
    {
        if (RequirementsFactory.Validate(data.Requirements, true)) _mutators.AddStaticMutator(data)?.Prepare(this);
    }
}
