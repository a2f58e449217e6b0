/*
 * Puts everything back to the start of a run and then idles until State_PlayerStartedRun leads to
 * EnterRun. OnEnterState resets character, cameras, powerups, spawning, pursuers and revives, and
 * also fetches mail and preloads adverts. After that each frame checks upgrades for expiry, moves
 * the menu camera and lets the route system work from the runner's position.
 */
using MAVRO.Economy.Upgrades;
using MAVRO.Events.Variables;
using MAVRO.Run.Revive;
using MAVRO.Runner.Character;
using MAVRO.Runner.Pursuit;
using MAVRO.Track.Routes;
using MAVRO.Track.Spawning;

namespace MAVRO.App.State;

/// <summary>The runner waits in the wind while the track is laid ahead.</summary>
public sealed class RunnerStateMainMenu : RunnerStateMachineState
{
    private ProfileUpgradeExpirator _upgradeExpirator = null!;
    private MainCharacterSystem _mainCharacterSystem = null!;
    private RouteGenerationSystem _routeGenerationSystem = null!;

    protected override void OnInitSystems() =>
        (_mainCharacterSystem, _routeGenerationSystem) = (GetSystem<MainCharacterSystem>(), GetSystem<RouteGenerationSystem>());

    protected override void OnEnterState()
    {
        // Made anew on each entry, and before the first update, which uses it.
        _upgradeExpirator = new(Core.AppCore.Time);
        AppManagers.SeasonHunt.Refresh();
        var character = _mainCharacterSystem.MainCharacter!;
        // RunnerStateEndRun does the same to the character behind the result; done here too, the
        // runner stands at the start whichever state came before.
        character.Motor.Teleport(_routeGenerationSystem.StartPos);
        character.Motor.ResetMotor(soft: false);
        character.Graphics.OnReset();
        SharedScene.CameraRigController.OnReset();
        SharedScene.MainCamera.ResetController();
        AppManagers.MailBox.FetchMail();
        // Only the distance goes back to zero here; the rest of the session data is reset in
        // EnterRun.
        AppManagers.CoreRunner.RunSessionData.Distance = 0;
        _variables.ActivePowerups.Reset();
        AppManagers.CoreRunner.RunMultiplier.Reset();
        Variable(BoolVariableId.RunPaused).Value = false;
        GetSystem<ISpawnSystem>().ResetSpawnController();
        GetSystem<EnemySystem>().GuardAndDogBehaviour?.ResetWorldPosition();
        GetSystem<ReviveSystem>().Reset();
        AppManagers.AdPlacements.PreloadMainMenuInterstitials();
    }

    protected override void OnStateUpdate()
    {
        _upgradeExpirator.Update();
        SharedScene.MainCamera.UpdateMenu();
        _routeGenerationSystem.Process(_mainCharacterSystem.MainCharacter!.Motor.WorldBodyCenterPosition);
    }
}
