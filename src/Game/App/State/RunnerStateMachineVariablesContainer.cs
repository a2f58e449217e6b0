using MAVRO.Run;
using MAVRO.Runner.Powers;
using MAVRO.Track.Coins;

namespace MAVRO.App.State;

/// <summary>What the states of a run share.</summary>
public sealed class RunnerStateMachineVariablesContainer : StateMachineVariablesContainer
{
    [Authored] public ActivePowerups ActivePowerups { get; private set; }
    [Authored] public JetpackCoinSpawner? JetpackCoinSpawner { get; private set; }

    /// <summary>Given right after the machine was made: not there yet when states are set up.</summary>
    public RunController RunController { get; set; } = null!;
}
