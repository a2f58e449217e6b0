using MAVRO.Backend.GameData;
using MAVRO.Economy.Conditions;
using MAVRO.Events;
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
        EventProvider.State_GameEndedRun.RemoveListener(AddLiveEventsMutators);
        _mutators.RemoveAllMutators();
    }

    protected virtual void AddMutators()
    {
        GameDataManager.Instance.OnGameDataProcessed.Add(AddLiveEventsMutators);
        EventProvider.State_GameEndedRun.AddListener(AddLiveEventsMutators);
        AddLiveEventsMutators();
        foreach (var mutator in GetInfo<GameModeInfo>()?.Entry.Mutators ?? []) AddMutator(mutator);
    }

    /// <summary>
    /// Newer game data may bring other events while the scene is there, and some wait for the player's first runs.
    /// Those that stay are left alone: a run would lose what they gave it.
    /// </summary>
    private void AddLiveEventsMutators()
    {
        if (GetInfo<GameModeInfo>() is not { DailyEventsEnabled: true }) return;
        MutatorData[] happening = [.. AppManagers.LiveEvents.GetEventsHappening().SelectMany(live => live.GetMutators())];
        if (_mutators.HasLiveEvents(happening)) return;
        _mutators.CleanLiveEvents();
        foreach (var data in happening)
        {
            var mutator = _mutators.AddLiveEventMutator(data);
            mutator.Prepare(this);
            mutator.Enable();
        }
    }

    /// <summary>Prepared at once, and enabled with all others when the scene is ready.</summary>
    protected void AddMutator(MutatorData data)
    {
        if (RequirementsFactory.Validate(data.Requirements, true)) _mutators.AddStaticMutator(data)?.Prepare(this);
    }
}
