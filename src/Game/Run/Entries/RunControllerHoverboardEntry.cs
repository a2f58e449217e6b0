/*
 * Keeps a list of the active boards and reports only whether there is any. The session data is set
 * on each change, the global event only when the answer changes.
 */
using MAVRO.App;
using MAVRO.Events;
using MAVRO.Runner.Hoverboards;

namespace MAVRO.Run.Entries;

/// <summary>Counts the time on boards as one, however many there are at once.</summary>
public sealed class RunControllerHoverboardEntry : RunControllerEntry
{
    private readonly List<HoverboardPowerEffect> _activeHoverboards = [];

    public override void RunStarted() => ListenDuringRun(EventProvider.UniqueHoverboardStateChanged, ActivateHoverboard);

    public override void RunEnded()
    {
        AppManagers.CoreRunner.RunSessionData.SetHoverboardActive(false);
        _activeHoverboards.Clear();
    }

    private void ActivateHoverboard(HoverboardStateChangedEvent change)
    {
        // Compared with the state after the change: going from 1 board to 2 sends nothing, and
        // only the step from 1 to 0 sends false.
        var wasOnBoard = _activeHoverboards.Count > 0;
        if (!change.IsActive) _activeHoverboards.Remove(change.Board);
        else if (!_activeHoverboards.Contains(change.Board)) _activeHoverboards.Add(change.Board);
        var isOnBoard = _activeHoverboards.Count > 0;
        AppManagers.CoreRunner.RunSessionData.SetHoverboardActive(isOnBoard);
        if (wasOnBoard != isOnBoard) EventProvider.GlobalHoverboardStateChanged.DispatchEvent(isOnBoard);
    }
}
