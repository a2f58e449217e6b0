/*
 * Builds the figures of a timed run from the settings and hands them to the current scene and to
 * the logic that spawns time boosters. OnInitialize only keeps the settings, so it must come
 * before Enable, which reads them. Disable takes the spawn logic out again.
 */
using MAVRO.App;
using MAVRO.Core.Json;
using MAVRO.Foundation.Systems;
using MAVRO.Run.GameModes;
using MAVRO.Track.Spawning;

namespace MAVRO.Track.Mutators;

/// <summary>Turns the runs of a scene into runs against the clock.</summary>
public sealed class TimeLimitedRunMutator : Mutator
{
    private JsonDict _mutatorData = [];

    public override MutatorKind Kind => MutatorKind.TimeLimited;

    public override void Enable()
    {
        // Made anew at each Enable, so that a later one does not go on with the info of an earlier
        // one.
        var info = new TimeLimitedRunInfo
        {
            TimeLeftMax = _mutatorData.GetFloat("maxTime"),
            PickupTimeValue = _mutatorData.GetFloat("pickupTimeValue"),
            ExtraTimeForAd = _mutatorData.GetFloat("extraTimeForAd"),
            SpawnDistanceMultiplier = _mutatorData.GetFloat("spawnDistanceMultiplier"),
            ShowWarningUIThreshold = _mutatorData.GetFloat("showWarningThreshold"),
            TimeOutDelay = _mutatorData.GetFloat("timeOutDelay"),
            SlowdownTime = _mutatorData.GetFloat("slowdownTime"),
            TimeScaleSlowdownTarget = _mutatorData.GetFloat("slowdownTarget"),
        };
        AppManagers.Scenes.Current?.AddInfo(info);
        // Scene and spawn logic get the same info. Without a spawn system the scene still has it,
        // but no boosters are added.
        SystemProvider.Instance.GetSystem<ISpawnSystem>()?.AddSpawnLogic(SpawnLogicKind.TimeLimitedRun, new TimeBoosterSpawnLogic(info));
    }

    /// <summary>
    /// Found by its kind, so the logic made in Enable need not be kept.
    /// </summary>
    public override void Disable() => SystemProvider.Instance.GetSystem<ISpawnSystem>()?.RemoveSpawnLogic(SpawnLogicKind.TimeLimitedRun);

    protected override void OnInitialize(JsonDict settings) => _mutatorData = settings;
}
