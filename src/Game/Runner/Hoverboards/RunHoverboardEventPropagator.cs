/*
 * Passes a rider's moves on to the handlers wired into a board's template, one raising method for
 * each event, and keeps the board's own copy of the teleport effect. Initialize makes that copy,
 * PauseEffects and StartEffects stop and restart it, and Cleanup destroys it, which also happens
 * when the component itself is destroyed.
 */
using MAVRO.Presentation.Teleports;
using MAVRO.Runner.Character;

namespace MAVRO.Runner.Hoverboards;

/// <summary>On each board: what it does when its rider jumps, glides and lands, wired up in its template.</summary>
public sealed class RunHoverboardEventPropagator : Component
{
    /// <summary>For boards that leap from lane to lane.</summary>
    [Authored] private TeleportEffectController? _teleportVFXTemplate;
    private TeleportEffectController? _teleportVFX;

    [Authored] public event Action? OnLaneChangeStarted;
    [Authored] public event Action? OnLaneChangeFinished;
    [Authored] public event Action? OnStartGlide;
    [Authored] public event Action? OnEndGlide;
    [Authored] public event Action? OnDoubleJump;
    [Authored] public event Action? OnJump;
    [Authored] public event Action? OnLand;

    /// <summary>Shows leaps from now on.</summary>
    public void Initialize(CharacterInfo character)
    {
        // A second call would otherwise leave the former copy in the scene with nothing pointing
        // to it.
        Cleanup();
        _teleportVFX = _teleportVFXTemplate.OrNull()?.Copy();
        StartEffects(character);
    }

    /// <summary>
    /// Does nothing before Initialize, after Cleanup or without a template, as there is no copy
    /// then.
    /// </summary>
    public void StartEffects(CharacterInfo character) => _teleportVFX.OrNull()?.Initialize(character);
    public void PauseEffects() => _teleportVFX.OrNull()?.Cleanup();

    public void Cleanup()
    {
        PauseEffects();
        _teleportVFX.OrNull()?.SceneObject.Destroy();
        _teleportVFX = null;
    }

    public void LaneChangeStarted() => OnLaneChangeStarted.Raise();
    public void LaneChangeFinished() => OnLaneChangeFinished.Raise();
    public void StartGlide() => OnStartGlide.Raise();
    public void EndGlide() => OnEndGlide.Raise();
    public void DoubleJump() => OnDoubleJump.Raise();
    public void Jump() => OnJump.Raise();
    public void Land() => OnLand.Raise();

    protected override void OnDestroyed() => Cleanup();
}
