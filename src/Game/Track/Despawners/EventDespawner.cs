/*
 * Turns an event into a delayed despawn: HandleEvent starts the wait, Delay then raises a flag,
 * and the inherited update sees it through ShouldDespawn and calls DespawnAll. The subclasses
 * choose the event, and Init must be called to subscribe to it.
 */
using MAVRO.Events;
using MAVRO.Runner.Powers;

namespace MAVRO.Track.Despawners;

/// <summary>Waits for an event, and a little longer.</summary>
public abstract class EventDespawner : AutoDespawner
{
    /// <summary>In seconds.</summary>
    [Authored] private float _delay;
    private bool _eventTriggered;

    protected override bool ShouldDespawn => _eventTriggered;

    public abstract void Init();

    public override void DespawnAll()
    {
        // Cleared first, as the object may go back to its pool and would otherwise despawn at once
        // in its next use.
        _eventTriggered = false;
        base.DespawnAll();
    }

    protected void HandleEvent()
    {
        // The event can arrive while the object is switched off, and is then ignored.
        if (IsActiveAndEnabled) Run(Delay());
    }

    private IEnumerator<Wait> Delay()
    {
        yield return Wait.Seconds(_delay);
        _eventTriggered = true;
    }
}

public sealed class HeadstartEventDespawner : EventDespawner
{
    public override void Init() => EventProvider.Powerup_HeadstartEnded.AddListener(HandleEvent);
    protected override void OnDestroyed() => EventProvider.Powerup_HeadstartEnded.RemoveListener(HandleEvent);
}

public sealed class JetpackEventDespawner : EventDespawner
{
    private readonly VantorDataDelegate<PowerupStateData> _handlePower;

    public JetpackEventDespawner() => _handlePower = HandlePower;

    public override void Init() => EventProvider.Powerup_StateChanged.AddListener(_handlePower);
    protected override void OnDisabled() => EventProvider.Powerup_StateChanged.RemoveListener(_handlePower);

    private void HandlePower(PowerupStateData state)
    {
        // Only the end of a jetpack counts, not its start or other powers.
        if (state is { Type: PowerType.Jetpack, Enabled: false }) HandleEvent();
    }
}
