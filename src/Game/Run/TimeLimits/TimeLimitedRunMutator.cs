/*
 * Reads the numbers of the mode from the settings and shares them as one TimeLimitedRunInfo, which
 * the clock, the states and the display look up in the scene. OnInitialize has to store the
 * settings before Enable reads them. Enable then hooks a TimeLimitedStateMachine into the runner's
 * state machine, at once or as soon as one is initialized, and adds the spawn logic for boosters.
 * Disable takes back the listener, the state extensions and the spawn logic.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.App.State;
using MAVRO.Base.Json;
using MAVRO.Challenges.Data;
using MAVRO.Events;
using MAVRO.Run.GameModes;
using MAVRO.Track.Mutators;
using MAVRO.Track.Spawning;
using MAVRO.UI.Navigation;

namespace MAVRO.Run.TimeLimits;

/// <summary>Turns the runs of a scene into runs against the clock.</summary>
public sealed class TimeLimitedRunMutator : Mutator
{
    /// <summary>
    /// Enable reads its numbers from here, so settings that come later don't reach an info that was
    /// already built.
    /// </summary>
    private JsonDict _mutatorData = [];
    private TimeLimitedStateMachine? _states;

    public override MutatorKind Kind => MutatorKind.TimeLimited;

    public override void Enable()
    {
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
        // The info goes into the scene before the state machine is touched, because
        // TimeLimitedRunStateExtension looks it up while it is being constructed.
        AppManagers.Scenes.Current?.AddInfo(info);
        if (AppManagers.Scenes.GetInfo<ChallengeInfo>() is { } challenge)
            challenge.ChallengeUIDataProvider = new TLRChallengeUIDataProvider(challenge.Challenge, (float)info.TimeLeftMax);
        if (AppManagers.Scenes.GetScene<MainRunnerSceneContext>()?.StateMachine is { } machine) _states = new(machine); // an event that begins while the scene is there
        else EventProvider.OnStateMachineInitialized.AddListener(HandleStateMachineInitialized);
        SystemProvider.Instance.GetSystem<ISpawnSystem>()?.AddSpawnLogic(SpawnLogicKind.TimeLimitedRun, new TimeBoosterSpawnLogic(info));
    }

    public override void Disable()
    {
        // Covers a mutator that is disabled before any runner machine came up; otherwise a later
        // machine would still get the clock.
        EventProvider.OnStateMachineInitialized.RemoveListener(HandleStateMachineInitialized);
        _states?.Forget();
        _states = null;
        SystemProvider.Instance.GetSystem<ISpawnSystem>()?.RemoveSpawnLogic(SpawnLogicKind.TimeLimitedRun);
    }

    public override void Prepare(SceneContext scene)
    {
        if (scene is not IMutatorScene assets) return;
        assets.AddMutatorAsset<ViewConfig>(ViewConfigIds.UiRunViewTimeLimited, required: true); // no run begins without its clock
        assets.AddMutatorAsset<ViewConfig>(ViewConfigIds.UiRunReviveTimeLimitedView, required: false);
    }

    protected override void OnInitialize(JsonDict settings) => _mutatorData = settings;

    private void HandleStateMachineInitialized(IStateMachine machine)
    {
        // Other kinds of state machine raise the same event; the listener stays until a runner
        // machine comes, then goes, so that a second one doesn't replace _states.
        if (machine is not BaseRunnerStateMachine runs) return;
        EventProvider.OnStateMachineInitialized.RemoveListener(HandleStateMachineInitialized);
        _states = new(runs);
    }
}
