/*
 * Flies the character in two steps. Activation works out where the flight should end and sends
 * that as a request; the answer, Route_LandingPlaced, starts the motor's flight towards the place
 * that the track really has. Fly then lays the coins and fits the rest of the power's time to the
 * flight, and a restart in the air fits it again. Deactivation takes back the lane changing, the
 * invincibility and the coins.
 */
using MAVRO.App.Scenes;
using MAVRO.Base.Chance;
using MAVRO.Events;
using MAVRO.Runner.Abilities;
using MAVRO.Track.Coins;
using MAVRO.Track.Despawners;
using MAVRO.Track.Routes;

namespace MAVRO.Runner.Powers.Effects;

/// <summary>Asks for a place to land, and flies there once the track has one.</summary>
public sealed class JetpackPowerEffect : CharacterPowerEffect
{
    [Authored] private LaneChangeAbility? _flyingLaneChanging;
    [Authored] private JetpackCoinSpawner? _coinSpawner;

    /// <summary>Holds the coins of one flight.</summary>
    [Authored] private EventDespawner? _eventDespawnerTemplate;

    /// <summary>Where the feet fly, in the world.</summary>
    [Authored] private float _targetHeight;
    [Authored] private float _flightSpeedMultiplier = 2;
    [Authored] private float _heightAdjustmentTime = 0.1f;

    /// <summary>From the start of the flight to the first coin.</summary>
    [Authored] private float _coinZStartOffset = 200;
    private LaneChangeAbilityInstance? _laneChangeAbilityInstance;
    private EventDespawner? _despawner;
    private readonly VantorDataDelegate<RouteLandingInfo> _fly;
    private readonly VantorDataDelegate<PowerupStateData> _restart;

    /// <summary>
    /// Made once and kept, so that Fly removes the very delegate that OnActivated added.
    /// </summary>
    public JetpackPowerEffect() => (_fly, _restart) = (Fly, EndWithFlight);

    private float FlightSpeed => Motor.ForwardSpeedTarget * _flightSpeedMultiplier;
    private static float RouteStart => SystemProvider.Instance.GetSystem<RouteGenerationSystem>()?.StartPos.Z ?? 0;

    public override void OnInitialized()
    {
        if (_flyingLaneChanging != null) _laneChangeAbilityInstance = new(_flyingLaneChanging);
    }

    public override void OnActivated()
    {
        Listen(EventProvider.Route_LandingPlaced, _fly);
        Listen(EventProvider.Powerup_Restarted, _restart);
        // The request counts from the start of the route. At 500 in the world, with 10 seconds at
        // speed 40 and a route that starts at 100, it is 500 + 400 - 100 = 800.
        var landing = Motor.WorldPlacerPosition.Z + Owner.Config.BaseDuration * FlightSpeed - RouteStart;
        EventProvider.Route_LandingScheduled.DispatchEvent(RouteLandingInfo.Jetpack(landing));
        if (_laneChangeAbilityInstance != null)
        {
            _laneChangeAbilityInstance = Motor.Abilities.AddAbility(_laneChangeAbilityInstance, process: true)!;
            _laneChangeAbilityInstance.RegisterUser(this);
        }
        Character.Stumble.AddInvincibilityOwner(this);
    }

    public override void OnDeactivated()
    {
        _laneChangeAbilityInstance?.UnregisterUser(this);
        Character.Stumble.RemoveInvincibilityOwner(this);
        _coinSpawner?.Reset();
        // Still null if the power ends before a landing was placed.
        _despawner.OrNull()?.DespawnAll();
        _despawner = null;
    }

    /// <param name="landing">Here its place is one in the world.</param>
    private void Fly(RouteLandingInfo landing)
    {
        // One activation means one flight: a landing placed later must not start another.
        EventProvider.Route_LandingPlaced.RemoveListener(_fly);
        var (at, speed) = (Motor.WorldPlacerPosition, FlightSpeed);
        // The placed landing may differ from the one asked for, so the time comes from the real
        // distance: from 500 to 920 at speed 40 it is 10.5 seconds.
        var duration = (landing.Position - at.Z) / speed;
        Motor.Fly(_targetHeight, duration, speed, _heightAdjustmentTime, landing.Mode);
        if (_coinSpawner != null && _eventDespawnerTemplate != null)
            LayTrail(at + new Vector3(0, 0, _coinZStartOffset + speed * _heightAdjustmentTime), landing.Position);
        Owner.AdjustDuration(duration);
    }

    /// <summary>Another pick-up must not outlast the flight: on foot, who can't be hurt just stands before whatever is in the way.</summary>
    private void EndWithFlight(PowerupStateData power)
    {
        if (power.Type != PowerType.Jetpack || Motor.LastFlightMode != FlightMode.Jetpack) return;
        // Activate has set the elapsed time back to 0 before this event, so the whole base time is
        // squeezed into the way that is left. With 200 to go at speed 40 that is 5 seconds, and a
        // power of 10 seconds runs at twice the rate.
        Owner.AdjustDuration((Motor.LandingPoint - Motor.WorldPlacerPosition.Z) / Motor.Velocity.Z);
    }

    private void LayTrail(Vector3 start, float landingZ)
    {
        _despawner = AutoDespawner.Spawn(_eventDespawnerTemplate!);
        (_coinSpawner!.FlightHeight, _coinSpawner.MavroRandom) = (_targetHeight, MavroRandomContainer.Instance.Random);
        _coinSpawner.Spawn(start, _despawner.SceneObject, this, Motor);
        _coinSpawner.SetTarget(landingZ, _despawner.SceneObject);
        _despawner.Init();
    }
}
