/*
 * Gives the motor an ability for changing lanes and one for collisions, and lets the board show
 * the effects. Suspend and Resume handle abilities and board effects together, and activation and
 * deactivation go through the same pair. The board is awaited frame by frame in a routine, so the
 * abilities work before it is there.
 */
using MAVRO.Runner.Abilities;
using MAVRO.Runner.Hoverboards;

namespace MAVRO.Runner.Powers.Effects;

/// <summary>Changes lanes in a flash, through corners.</summary>
public sealed class TeleportPowerEffect : CharacterPowerEffect
{
    [Authored] private LaneChangeAbility _laneChangeAbility;
    [Authored] private CollisionAbility _collisionAbility;
    private LaneChangeAbilityInstance? _laneChangeAbilityInstance;
    private CollisionAbilityInstance? _collisionAbilityInstance;
    private RunHoverboardEventPropagator? _shownBoard;
    private Routine? _waitForHoverboardRoutine;

    public override void OnActivated()
    {
        _laneChangeAbilityInstance = Motor.Abilities.AddAbility(new LaneChangeAbilityInstance(_laneChangeAbility), process: true);
        _collisionAbilityInstance = Motor.Abilities.AddAbility(new CollisionAbilityInstance(_collisionAbility), process: true);
        FollowFlights();
        Resume();
        _waitForHoverboardRoutine = Run(ShowLeaps());
    }

    public override void OnDeactivated()
    {
        Suspend();
        // Otherwise a board that appears later would still be initialized for a power that has
        // ended.
        _waitForHoverboardRoutine?.Stop();
        _shownBoard.OrNull()?.Cleanup();
    }

    protected override void Suspend()
    {
        _laneChangeAbilityInstance?.UnregisterUser(this);
        _collisionAbilityInstance?.UnregisterUser(this);
        _shownBoard.OrNull()?.PauseEffects();
    }

    protected override void Resume()
    {
        _laneChangeAbilityInstance?.RegisterUser(this);
        _collisionAbilityInstance?.RegisterUser(this);
        _shownBoard.OrNull()?.StartEffects(Character);
    }

    /// <summary>The board may still be on its way.</summary>
    private IEnumerator<Wait> ShowLeaps()
    {
        while (Board == null) yield return Wait.NextFrame;
        // Kept apart from Board, which searches again once its board is inactive: pausing and
        // cleaning up must reach the board that was initialized here.
        _shownBoard = Board;
        _shownBoard.Initialize(Character);
    }
}
