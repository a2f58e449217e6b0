using MAVRO.Events;
using MAVRO.Run.Revive;
using MAVRO.Runner.Character;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Pursuit;

namespace MAVRO.App.State;

/// <summary>Puts the runner back onto a clear stretch. It is left in the frame in which it is entered.</summary>
public sealed class RunnerStateRevive : RunnerStateMachineState
{
    private CharacterMotor _motor = null!;

    protected override void OnInitSystems() => _motor = GetSystem<MainCharacterSystem>().MainCharacter!.Motor;

    protected override void OnEnterState()
    {
        var reviveSystem = GetSystem<ReviveSystem>();
        _motor.MoveToNearestLane();
        SharedScene.MainCamera.Effects?.PlayReviveEffect();
        reviveSystem.ClearArea(_motor.WorldPlacerPosition);
        GetSystem<EnemySystem>().GuardAndDogBehaviour?.ReviveReset();
        reviveSystem.ActivateReviveBonus();
        EventProvider.State_PlayerRevived.DispatchEvent();
        ShowRunViews();
    }

    /// <summary>Lets the player run on, as fast as before.</summary>
    protected override void OnExitState() => _motor.StartMotor(_motor.ElapsedRunTime);
}
