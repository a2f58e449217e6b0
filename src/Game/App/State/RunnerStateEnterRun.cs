/*
 * Sets up a run and plays the way in until State_GameStartedRun hands over to Playing.
 * OnEnterState clears the session data and multiplier of the last run, places the runner at the
 * route's start, prepares camera, pursuers and spawning, and shows the run views. Systems are
 * fetched earlier, in OnInitSystems, but RunController has to be in the shared container by the
 * time the state is entered.
 */
using MAVRO.Events.Variables;
using MAVRO.Runner.Character;
using MAVRO.Runner.Pursuit;
using MAVRO.Track.Routes;
using MAVRO.Track.Spawning;

namespace MAVRO.App.State;

/// <summary>From the first step to the moment when the player takes over.</summary>
public sealed class RunnerStateEnterRun : RunnerStateMachineState
{
    private CharacterInfo _character = null!;
    private GuardAndDogBehaviour? _guardAndDog;

    protected override void OnInitSystems() =>
        (_character, _guardAndDog) = (GetSystem<MainCharacterSystem>().MainCharacter!, GetSystem<EnemySystem>().GuardAndDogBehaviour);

    protected override void OnEnterState()
    {
        _variables.RunController.RunStarted();
        AppManagers.CoreRunner.RunSessionData.Reset();
        AppManagers.CoreRunner.RunMultiplier.Reset();
        _character.Graphics.PrepareForRun();
        _character.PreRunSetup(GetSystem<RouteGenerationSystem>().StartPos);
        SharedScene.CameraRigController.OnStart();
        _guardAndDog?.EnterRunSetup();
        AppManagers.WordHunt.Refresh();
        GetSystem<ISpawnSystem>().ResetSpawnController();
        Variable(BoolVariableId.IsInPlayState).Value = true;
        AppManagers.AdPlacements.PreloadRunInterstitials();
        ShowRunViews();
    }

    protected override void OnStateUpdate()
    {
        _character.Stumble.UpdateStumbleState();
        _guardAndDog?.UpdateMovement();
    }

    /// <summary>
    /// The motor is started on the way out, not during the setup, so it begins as the player takes
    /// over.
    /// </summary>
    protected override void OnExitState() => _character.Motor.StartMotor(0);
}
