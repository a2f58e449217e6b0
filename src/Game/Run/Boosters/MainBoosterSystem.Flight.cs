/*
 * Flies the runner at the start of a run, in steps joined by events. The first head start drops
 * the power-ups and asks the route for a landing; the route's answer starts the flight or, after a
 * further head start, extends it. UpdateFlight then counts the time until OnFlightFinished hands
 * over the landing speed, ends the invincibility and clears the count. That count picks the tier,
 * so it has to be raised before a landing is planned and zeroed only after the tier was last read.
 */
using MAVRO.App.Scenes;
using MAVRO.Base.Chance;
using MAVRO.Base.Clocks;
using MAVRO.Events;
using MAVRO.Events.Variables;
using MAVRO.Runner.Motor.States;
using MAVRO.Runner.Powers;
using MAVRO.Track.Despawners;
using MAVRO.Track.Routes;
using MAVRO.Track.Spawning;
using MAVRO.Track.World;

namespace MAVRO.Run.Boosters;

/// <summary>The head start: high over the track, further with each one used, and three power-ups where it ends.</summary>
public sealed partial class MainBoosterSystem
{
    private const int DroppedPowerups = 3;

    /// <summary>After this part of the flight no more head starts are taken.</summary>
    private const float LastOfferAt = 0.8f;

    /// <summary>
    /// Share of the flight still ahead, from 1 at the start down to 0.
    /// </summary>
    private readonly GlobalFloat _headstartRemaining = VariableProvider.Instance.GetFloat(FloatVariableId.HeadStartDuration)!;
    private float _headstartTime, _startZ;
    private EventDespawner? _despawner;
    private FlyingState? _flyingState;
    private bool _isInvincible, _isLanding;

    /// <summary>
    /// Two head starts read entry 1. With none in use the index would be -1 and throw, so check
    /// HeadstartActive first.
    /// </summary>
    private HeadstartTier Tier => _data!.HeadstartTiers[_headstartTier.Value - 1];

    /// <summary>
    /// OnFlightFinished takes its own listener off, so the event sent after it doesn't end the
    /// flight twice. The mode is read first because OnFlightFinished clears it.
    /// </summary>
    public void FinishFlightIfNeeded()
    {
        if (!Character.Motor.IsFlying) return;
        var mode = Character.Motor.LastFlightMode;
        OnFlightFinished(mode);
        EventProvider.Motor_FlightFinished.DispatchEvent(mode);
    }

    public void WorldReposition(float amount)
    {
        if (_despawner.IsAlive()) _despawner.Transform.Position -= new Vector3(0, 0, amount);
    }

    /// <summary>
    /// Keeps the start in step with the moved world, or the duration worked out in OnLandingPlaced
    /// would be off by the amount.
    /// </summary>
    private void ShiftFlight(float amount) => _startZ -= amount;

    private void UseHeadstart()
    {
        if (HeadstartMaxed)
        {
            WarnOfTooMany("headstart");
            return;
        }
        HeadstartViewTimer = _data!.BoosterViewWindow;
        _headstartTier.Value++;
        EventProvider.Powerup_StateChanged.DispatchEvent(PowerupStateData.From(PowerType.Headstart, true));
        if (_headstartTier.Value == 1)
        {
            EventProvider.Powerup_HeadstartEngaged.DispatchEvent();
            EventProvider.Motor_FlightFinished.AddListener(OnFlightFinished);
            StartFlight();
        }
        else
        {
            EventProvider.Powerup_HeadstartIncreased.DispatchEvent();
            ScheduleLanding();
        }
    }

    private void StartFlight()
    {
        (_headstartTime, _startZ, _headstartRemaining.Value) = (0, Character.Motor.WorldPlacerPosition.Z, 1);
        Character.Stumble.AddInvincibilityOwner(this);
        _isInvincible = true;
        // Has to come before the landing is scheduled: the answer moves the drop, and may come
        // while the event is still being sent.
        DropPowerups();
        ScheduleLanding();
    }

    /// <summary>The route finds a place to come down near where the flight would end, and answers.</summary>
    private void ScheduleLanding()
    {
        // Duration covers the whole flight, so only the rest of it is added: at Z 500, after 4 of
        // 10 seconds at speed 100, the landing is wanted at 1100.
        var landing = Character.Motor.WorldPlacerPosition.Z + (Tier.Duration - _headstartTime) * Tier.FlightSpeed;
        // Listens before asking, and only once even if another head start asks while an answer is
        // still due.
        if (!_isLanding) EventProvider.Route_LandingPlaced.AddListener(OnLandingPlaced);
        _isLanding = true;
        var routeStart = SystemProvider.Instance.GetSystem<RouteGenerationSystem>()!.StartPos.Z;
        EventProvider.Route_LandingScheduled.DispatchEvent(RouteLandingInfo.Headstart(landing - routeStart));
    }

    private void OnLandingPlaced(RouteLandingInfo landing)
    {
        StopLanding();
        // The boosters may have been reset before the answer came, and then there is no tier to
        // read.
        if (!HeadstartActive) return;
        var (motor, tier) = (Character.Motor, Tier);
        // Measured from the start of the flight, not from here: a start at 100 and a landing at
        // 1100 give 10 seconds at speed 100, however much has been flown.
        var duration = (landing.Position - _startZ) / tier.FlightSpeed;
        if (motor.IsFlying) motor.ExtendFlight(tier.Height, duration, tier.FlightSpeed);
        else motor.Fly(tier.Height, duration, tier.FlightSpeed, _data!.HeightAdjustTime, landing.Mode);
        MoveDrop(landing.Position);
        _flyingState = motor.CurrentState as FlyingState;
    }

    private void StopLanding()
    {
        _isLanding = false;
        EventProvider.Route_LandingPlaced.RemoveListener(OnLandingPlaced);
    }

    private void UpdateFlight()
    {
        // Until the route has answered there is no flying state, and no time is counted.
        if (!HeadstartActive || _flyingState == null) return;
        if (HeadstartViewTimer > 0 && _headstartTime / Tier.Duration >= LastOfferAt) HideHeadstart();
        _headstartTime += VantorTime.deltaTime;
        _headstartRemaining.Value = MathF.Max(0, 1 - _flyingState.FlightDelta);
    }

    private void OnFlightFinished(FlightMode _)
    {
        if (HeadstartActive)
        {
            Character.Motor.AdjustSpeedTarget(Tier.LandSpeedOffset);
            EventProvider.Game_SpeedChanged.DispatchEvent();
        }
        if (_isInvincible) Character.Stumble.RemoveInvincibilityOwner(this);
        _isInvincible = false;
        StopLanding();
        EventProvider.Motor_FlightFinished.RemoveListener(OnFlightFinished);
        EventProvider.Powerup_HeadstartEnded.DispatchEvent();
        (_headstartTier.Value, _headstartRemaining.Value, _flyingState) = (0, 0, null); // something may have cut it short
        Character.Motor.LastFlightMode = FlightMode.None;
    }

    private void DropPowerups()
    {
        DespawnDrop();
        // Shuffles the array in the data itself; the first three are then the ones to spawn.
        MavroRandomContainer.Instance.Random.Shuffle(_data!.SpawnIds);
        _despawner = _data.DespawnerTemplate.Copy();
        _despawner.Init();
        for (var i = 0; i < Math.Min(DroppedPowerups, _data.SpawnIds.Length); i++)
        {
            // For i of 0, 1 and 2 this gives -1, 0 and 1 cells from the middle.
            var place = new Vector3((i - 1) * WorldConstants.CellWidth, Tier.Height, Character.Motor.LandingPoint);
            _data.SpawnIds[i].Spawner.Spawn(place, _despawner.SceneObject, _despawner, Character.Motor);
        }
        MoveDrop(Character.Motor.LandingPoint);
    }

    private void MoveDrop(float z)
    {
        if (_despawner.IsAlive())
            foreach (var powerup in _despawner.SceneObject.Children) powerup.Transform.Position = powerup.Transform.Position with { Z = z };
        var spawns = SystemProvider.Instance.GetSystem<ISpawnSystem>();
        // Reports all the ids, not only the three that were dropped.
        foreach (var id in _data!.SpawnIds) spawns?.NotifySpawnIDUsed(id, z);
    }

    private void DespawnDrop()
    {
        _despawner.OrNull()?.DespawnAll();
        _despawner = null;
    }
}
