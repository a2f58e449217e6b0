/*
 * Plays the burst for each event in an authored list, from the time the component is enabled until
 * it is disabled. Graphics, animator and sparks are independent: a missing one is skipped and the
 * others still play.
 */
using MAVRO.Base.Chance;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Drawing.Effects;
using MAVRO.Events;
using MAVRO.Presentation.Effects;

namespace MAVRO.Track.Pickups;

/// <summary>The burst at every power-up taken.</summary>
public sealed class PowerupPickupAnimation : Component, IPickupAnimation
{
    [Authored] private EventId[] _powerupPickupEventIds = [];
    [Authored] private Animator? _animator;
    [Authored] private Transform? _graphics;

    /// <summary>Sparks fly as well.</summary>
    [Authored] private ParticleSystem? _burst;
    /// <summary>
    /// One delegate is kept so that removal passes the same instance that was added.
    /// </summary>
    private readonly VantorDelegate _play;

    public PowerupPickupAnimation() => _play = StartAnimation;

    /// <summary>Also called for powers that came another way.</summary>
    public void StartAnimation()
    {
        // A fresh roll each time: a value of 0.25 turns the graphics to 90 degrees.
        if (_graphics != null) _graphics.LocalAngles = new(0, 0, EngineRandomGen.Value * 360);
        _animator.OrNull()?.SetTrigger("Play");
        _burst.OrNull()?.Play();
    }

    protected override void OnEnabled()
    {
        foreach (var id in _powerupPickupEventIds) EventProvider.Instance.TryAddListener(id, _play);
    }

    protected override void OnDisabled()
    {
        foreach (var id in _powerupPickupEventIds) EventProvider.Instance.TryRemoveListener(id, _play);
    }
}
