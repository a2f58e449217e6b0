/*
 * Sends each amount to a total and to one of two partial counters, picked by the flag that
 * SetIsOnBoard last stored.
 */
namespace MAVRO.Run;

/// <summary>An amount counted three times: in all, on a hoverboard, and without.</summary>
public sealed class RunVariableGroup
{
    private bool _isOnBoard;

    public RunSessionVariable Current { get; } = new();
    public RunSessionVariable OnBoard { get; } = new();
    public RunSessionVariable OnRunning { get; } = new();

    public void Add(float value)
    {
        Current.Add(value);
        (_isOnBoard ? OnBoard : OnRunning).Add(value);
    }

    public void Reset()
    {
        Current.Reset();
        OnBoard.Reset();
        OnRunning.Reset();
        // Resetting a counter leaves its toggle alone, so all three are told again; the board flag
        // itself outlives the reset.
        Current.Toggle(true);
        SetIsOnBoard(_isOnBoard);
    }

    public void SetIsOnBoard(bool active)
    {
        _isOnBoard = active;
        OnBoard.Toggle(active);
        OnRunning.Toggle(!active);
    }
}
