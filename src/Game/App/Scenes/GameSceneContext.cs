using MAVRO.Backend.GameData;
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
        GameDataManager.Instance.OnGameDataProcessed.Remove(AddLiveEventsMutators);
        _mutators.RemoveAllMutators();
    }

    protected virtual void AddMutators()
    {
        GameDataManager.Instance.OnGameDataProcessed.Add(AddLiveEventsMutators);
        AddLiveEventsMutators();
        foreach (var mutator in GetInfo<GameModeInfo>()?.Entry.Mutators ?? []) AddMutator(mutator);
    }

    /// <summary>Newer game data may bring other events while the scene is there.</summary>
    private void AddLiveEventsMutators()
    {
        if (GetInfo<GameModeInfo>() is not { DailyEventsEnabled: true }) return;
        _mutators.CleanLiveEvents();
        foreach (var live in AppManagers.LiveEvents.GetEventsHappening())
            foreach (var mutator in live.Data.Mutators) AddLiveEventMutator(mutator);
    }

    private void AddLiveEventMutator(MutatorData data)
    {
        if (!RequirementsFactory.Validate(data.Requirements, true)) return;
        var mutator = _mutators.AddLiveEventMutator(data);
        mutator.Prepare(this);
        mutator.Enable();
    }

    /// <summary>Prepared at once, and enabled with all others when the scene is ready.</summary>
    protected void AddMutator(MutatorData data)
    {
        if (RequirementsFactory.Validate(data.Requirements, true)) _mutators.AddStaticMutator(data)?.Prepare(this);
    }
}
