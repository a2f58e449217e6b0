/*
 * Moves the camera, the tutorial's rewind and, if there are any, the guard and dog in each frame,
 * in that order, until State_PlayerMovedEnd takes RunnerStateMachine back to Playing.
 */
using MAVRO.Missions.Tutorial;
using MAVRO.Runner.Pursuit;

namespace MAVRO.App.State;

/// <summary>The tutorial takes the player back to try again.</summary>
public sealed class RunnerStateBeingMoved : RunnerStateMachineState
{
    private TutorialSystem _tutorialSystem = null!;
    private GuardAndDogBehaviour? _guardAndDog;

    protected override void OnInitSystems() => (_tutorialSystem, _guardAndDog) = (GetSystem<TutorialSystem>(), GetSystem<EnemySystem>().GuardAndDogBehaviour);

    protected override void OnStateUpdate()
    {
        SharedScene.MainCamera.UpdateGameplay();
        _tutorialSystem.UpdateRewind();
        _guardAndDog?.UpdateMovement();
    }
}
