namespace MAVRO.App.State;

/// <summary>The run stands still, only the camera comes to rest. Others decide whether there is a way back.</summary>
public sealed class RunnerStateDead : RunnerStateMachineState
{
    protected override void OnStateUpdate() => SharedScene.MainCamera.UpdateGameplay();
}
