/*
 * Advances one frame of the run: the state machine calls the update while this state is current,
 * and the update drives the other systems one after another. Systems are fetched again at each
 * entry, the runner's motor among them. The motor moves before the route, the spawns, the distance
 * and the camera, which thus work with this frame's position. When the route system asks for it,
 * the world is shifted back within the same update, after distance and camera are done.
 */
using MAVRO.Base.Clocks;
using MAVRO.DevTools.Runs;
using MAVRO.Events;
using MAVRO.Missions.Sets;
using MAVRO.Presentation.Audio;
using MAVRO.Run;
using MAVRO.Run.Boosters;
using MAVRO.Runner.Character;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Powers;
using MAVRO.Runner.Pursuit;
using MAVRO.Track.Routes;
using MAVRO.Track.Spawning;

namespace MAVRO.App.State;

/// <summary>The heart of a run: everything that moves, once a frame, in this order only.</summary>
public sealed class RunnerStatePlaying : RunnerStateMachineState
{
    private RunSessionData _runSessionData = null!;
    private CharacterInfo _character = null!;
    private CharacterMotor _motor = null!;
    private GuardAndDogBehaviour? _guardAndDog;
    private PowerSystem _powerSystem = null!;
    private BoosterSystem _boosterSystem = null!;
    private RouteGenerationSystem _routeGenerationSystem = null!;
    private ISpawnSystem _spawnSystem = null!;
    private TrainAudioSystem _trainAudioSystem = null!;
    private RunDebugSystem _runDebugSystem = null!;

    /// <summary>The distance is measured from here.</summary>
    private Vector3 _anchorPosition;

    protected override void OnInitSystems()
    {
        _character = GetSystem<MainCharacterSystem>().MainCharacter!;
        _motor = _character.Motor;
        _guardAndDog = GetSystem<EnemySystem>().GuardAndDogBehaviour;
        _powerSystem = GetSystem<PowerSystem>();
        _boosterSystem = GetSystem<BoosterSystem>();
        _routeGenerationSystem = GetSystem<RouteGenerationSystem>();
        _spawnSystem = GetSystem<ISpawnSystem>();
        _trainAudioSystem = GetSystem<TrainAudioSystem>();
        _runDebugSystem = GetSystem<RunDebugSystem>();
    }

    protected override void OnEnterState()
    {
        // Set at each entry, before the first update can subtract it from the runner's position.
        _anchorPosition = _routeGenerationSystem.StartPos;
        EventProvider.State_RunStatePlayEntered.DispatchEvent();
        // Kept until the next entry, so the update writes the distance into this one object.
        _runSessionData = AppManagers.CoreRunner.RunSessionData;
    }

    protected override void OnStateUpdate()
    {
        _variables.RunController.RunUpdate();
        _powerSystem.UpdatePowers();
        _boosterSystem.UpdateBoosterSystem();
        _motor.UpdateMovement();
        _character.Stumble.UpdateStumbleState();
        _guardAndDog?.UpdateMovement();
        // Comes after the motor, because the position handed over has to be the one just reached.
        _routeGenerationSystem.Process(_motor.WorldBodyCenterPosition);
        _spawnSystem.UpdateSpawns();
        _trainAudioSystem.Update();
        _runSessionData.Distance = _motor.WorldBodyCenterPosition.Z - _anchorPosition.Z;
        SharedScene.MainCamera.UpdateGameplay();
        if (_routeGenerationSystem.ShouldResetWorld) ResetWorld(_routeGenerationSystem.WorldResetDistance);
        _runDebugSystem.UpdateRun();
        MissionTargetHelper.Instance.HandleRunTime(VantorTime.deltaTime);
    }

    /// <summary>Numbers far from the origin get coarse, so the world comes back to it with everybody in it.</summary>
    private void ResetWorld(float amount)
    {
        _motor.WorldReposition(amount);
        SharedScene.MainCamera.WorldReposition(amount);
        _guardAndDog?.WorldReposition(amount);
        _routeGenerationSystem.WorldReposition(amount);
        _spawnSystem.WorldReposition(amount);
        _variables.JetpackCoinSpawner?.WorldReposition(amount);
        _boosterSystem.WorldReposition(amount);
        Stage.Current.ShiftParts(new(0, 0, -amount));
        // Read again once the route system has moved, since the distance is a difference and both
        // ends must lie in the same shifted world. With the runner at 1050 and the anchor at 50, a
        // shift of both by 1000 gives 50 - (-950), still 1000.
        _anchorPosition = _routeGenerationSystem.StartPos;
    }
}
