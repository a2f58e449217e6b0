namespace MAVRO.App.State;

/// <summary>What the game is doing, from the main menu through a run and back.</summary>
public enum RunnerStates
{
    /// <summary>No state: the machine stays where it is.</summary>
    Default = 0,
    MainMenu = 1,
    EnterRun = 2,
    Playing = 3,

    /// <summary>The tutorial takes the player back to a checkpoint.</summary>
    BeingMoved = 4,
    PauseCountdown = 5,

    /// <summary>Stopped while a purchase is offered.</summary>
    Paused = 6,
    PauseScreen = 7,
    Dead = 8,
    Revive = 9,
    ReviveCountdown = 10,
    PausedRevive = 11,
    ReviveAd = 12,
    EndRun = 13,
    RoutePreparing = 14,

    /// <summary>Runs against the clock only, like the next.</summary>
    OutOfTime = 30,
    ExtraTimeCountdown = 31,
}

public readonly struct RunnerStatesComparer : IEqualityComparer<RunnerStates>
{
    public bool Equals(RunnerStates a, RunnerStates b) => a == b;
    public int GetHashCode(RunnerStates state) => (int)state;
}
