using MAVRO.Foundation.Bus;
using MAVRO.Foundation.Systems;
using MAVRO.Runner.Abilities;
using MAVRO.Track.Pickups;
using MAVRO.Track.Routes;

namespace MAVRO.Runner.Powers.Effects;

/// <summary>Asks for a place to land, and flies there once the track has one.</summary>
public sealed class JetpackPowerEffect : CharacterPowerEffect
{
    [Authored] private LaneChangeAbility? _flyingLaneChanging;

    /// <summary>In the world.</summary>
    [Authored] private float _targetHeight;
    [Authored] private float _flightSpeedMultiplier = 2;
    [Authored] private float _heightAdjustmentTime = 0.1f;

    /// <summary>From the start of the flight to the first coin.</summary>
    [Authored] private float _coinZStartOffset = 200;
    private LaneChangeAbilityInstance? _laneChangeAbilityInstance;

    private float FlightSpeed => Motor.ForwardSpeedTarget * _flightSpeedMultiplier;
    private static float RouteStart => SystemProvider.Instance.GetSystem<RouteGenerationSystem>()?.StartPos.Z ?? 0;
    private static FlightTrail? Trail => SystemProvider.Instance.GetSystem<FlightTrail>();

    public override void OnActivated()
    {
        EventProvider.Route_LandingPlaced.AddListener(Fly);
        EventProvider.Route_LandingScheduled.DispatchEvent(RouteLandingInfo.Jetpack(Motor.WorldPlacerPosition.Z + Owner.Config.BaseDuration * FlightSpeed - RouteStart));
        if (_flyingLaneChanging != null)
        {
            _laneChangeAbilityInstance = Motor.Abilities.AddAbility(new LaneChangeAbilityInstance(_flyingLaneChanging), process: true)!;
            _laneChangeAbilityInstance.RegisterUser(this);
        }
        Character.Stumble.AddInvincibilityOwner(this);
    }

    public override void OnDeactivated()
    {
        EventProvider.Route_LandingPlaced.RemoveListener(Fly);
        _laneChangeAbilityInstance?.UnregisterUser(this);
        Character.Stumble.RemoveInvincibilityOwner(this);
        Trail?.TakeAway();
    }

    protected override void OnDestroyed() => EventProvider.Route_LandingPlaced.RemoveListener(Fly);

    /// <param name="landing">Here its place is one in the world.</param>
    private void Fly(RouteLandingInfo landing)
    {
        EventProvider.Route_LandingPlaced.RemoveListener(Fly);
        var (at, speed) = (Motor.WorldPlacerPosition, FlightSpeed);
        var duration = (landing.Position - at.Z) / speed;
        Motor.Fly(_targetHeight, duration, speed, _heightAdjustmentTime, landing.Mode);
        Trail?.Lay(new(at.X, _targetHeight, at.Z + _coinZStartOffset + speed * _heightAdjustmentTime), landing.Position);
        Owner.AdjustDuration(duration);
    }
}
