namespace MAVRO.Runner.Hoverboards;

/// <summary>On each board: what it does when its rider jumps, glides and lands, wired up in its template.</summary>
public sealed class RunHoverboardEventPropagator : Component
{
    [Authored] public event Action? OnLaneChangeStarted;
    [Authored] public event Action? OnLaneChangeFinished;
    [Authored] public event Action? OnStartGlide;
    [Authored] public event Action? OnEndGlide;
    [Authored] public event Action? OnDoubleJump;
    [Authored] public event Action? OnJump;
    [Authored] public event Action? OnLand;

    public void LaneChangeStarted() => OnLaneChangeStarted.Raise();
    public void LaneChangeFinished() => OnLaneChangeFinished.Raise();
    public void StartGlide() => OnStartGlide.Raise();
    public void EndGlide() => OnEndGlide.Raise();
    public void DoubleJump() => OnDoubleJump.Raise();
    public void Jump() => OnJump.Raise();
    public void Land() => OnLand.Raise();
}
