/*
 * Listens to input, pickup and run events and turns them into calls to PowerSystem. OnStarted
 * fetches that system first and subscribes only if it exists, which is why the handlers use
 * _powers without a check. Upgradable pickups take their config from UpgradeSystem, mystery
 * pickups draw one by weight, and the pogo stick makes no power but forces a jump on the motor.
 * The start of a run announces the powers that may come, and its end removes those that are left.
 */
using MAVRO.App.Scenes;
using MAVRO.Base.Chance;
using MAVRO.Base.Logging;
using MAVRO.Events;
using MAVRO.Run.Boosters;
using MAVRO.Runner.Character;
using MAVRO.Runner.Hoverboards;
using MAVRO.Runner.Motor;
using MAVRO.Track.Despawners;

namespace MAVRO.Runner.Powers;

/// <summary>Turns what the character picks up, and the double tap, into powers.</summary>
public sealed class PowerupEventController : Component
{
    [Authored] private PogostickPickupConfig? _config;

    /// <summary>Holds what lies on the way of one leap.</summary>
    [Authored] private CharacterDistanceDespawner? _despawner;
    [Authored] private WeightedPowerConfig[] _mysteryPowerConfigs = [];
    [Authored] private bool _debug;
    private PowerSystem? _powers;

    private static T? System<T>() where T : class => SystemProvider.Instance.GetSystem<T>();

    protected override void OnStarted()
    {
        _powers = System<PowerSystem>();
        if (_powers == null)
        {
            EngineLog.Warning("No power system found! Not listening to any powerup event channels");
            return;
        }
        Listen(EventProvider.Powerup_InputDoubleTab, TryToActivateHoverboard);
        Listen(EventProvider.Powerup_ActivateHoverboard, ActivateHoverboard);
        Listen(EventProvider.Pickups_MysteryPowerup, HandleMysteryPowerupPickedUp);
        Listen(EventProvider.Pickups_Jetpack, HandleJetpackPickedUp);
        Listen(EventProvider.Pickups_Magnet, HandleMagnetPickedUp);
        Listen(EventProvider.Pickups_DoubleScore, HandleDoubleScorePickedUp);
        Listen(EventProvider.Pickups_SpringShoes, HandleSpringShoesPickedUp);
        Listen(EventProvider.Pickups_PogoStick, HandlePogostickPickedUp);
        Listen(EventProvider.State_GameStartedRun, ExpectPowers);
        Listen(EventProvider.State_GameEndedRun, CleanUp);
    }

    private void ExpectPowers()
    {
        foreach (var type in (PowerConfigType[])[PowerConfigType.Jetpack, PowerConfigType.Magnet, PowerConfigType.DoubleScore, PowerConfigType.SpringShoes])
            if (System<UpgradeSystem>()?.GetPower(type) is { } config) _powers!.Expect(config);
        foreach (var mystery in _mysteryPowerConfigs)
            if (mystery.PowerConfig is { } config) _powers!.Expect(config);
    }

    private void HandleJetpackPickedUp() => ActivateUpgraded(PowerConfigType.Jetpack);
    private void HandleMagnetPickedUp() => ActivateUpgraded(PowerConfigType.Magnet);
    private void HandleDoubleScorePickedUp() => ActivateUpgraded(PowerConfigType.DoubleScore);
    private void HandleSpringShoesPickedUp() => ActivateUpgraded(PowerConfigType.SpringShoes);

    private void ActivateUpgraded(PowerConfigType type)
    {
        // The config is looked up at each pickup, so it matches the level that the player has
        // then. With no system or no config the pickup does nothing.
        if (System<UpgradeSystem>()?.GetPower(type) is { } config) _powers!.ActivateOrAddPower(config);
    }

    private void TryToActivateHoverboard()
    {
        var payment = System<BoardPayment>();
        // A missing payment or hoverboard system blocks nothing here: the patterns match only a
        // system that is there and objects.
        if (payment is { AreBoardsAllowed: false } || System<HoverboardSystem>() is { HasActiveHoverboard: true } || !_powers!.CanActivateDoubleTap) return;
        // Without a payment system this compares null with false, which aren't equal, so the board
        // costs nothing.
        if (payment?.CanPay() == false)
        {
            payment.OfferMore();
            return;
        }
        // Checked before Pay, so that nothing is charged for a tap while another double-tap power
        // is in use.
        if (!_powers.CanTriggerDoubleTap) return;
        payment?.Pay();
        _powers.TriggerDoubleTap();
    }

    /// <summary>No questions asked: it was bought another way.</summary>
    private void ActivateHoverboard()
    {
        // The cooldown goes first, so that it can't hold back the trigger that follows.
        if (System<HoverboardSystem>()?.SelectedHoverboardPowerConfig is { } config) _powers!.SetPowerOffCooldown(config);
        _powers!.TriggerDoubleTap();
    }

    private void HandleMysteryPowerupPickedUp()
    {
        if (MavroRandomContainer.Instance.Random.WeightedElement(_mysteryPowerConfigs)?.PowerConfig is not { } config)
        {
            EngineLog.Warning("Mystery Powerup - power config is null");
            return;
        }
        if (_debug) EngineLog.Info($"Triggering power for mystery pickup: {config.Name}");
        EventProvider.Gained_MysteryPowerup.DispatchEvent(config.PowerType);
        // A random board depends on what the player owns, so the hoverboard system is asked for
        // one, and the config drawn here isn't added.
        if (config.PowerType == PowerType.RandomBoard) System<HoverboardSystem>()?.RequestRandomOwnedHoverboard();
        else _powers!.ActivateOrAddPower(config);
    }

    private void HandlePogostickPickedUp()
    {
        if (_config == null || System<MainCharacterSystem>()?.MainCharacter.OrNull()?.Motor is not { } motor) return;
        if (_config.CoinSpawner != null && _despawner != null) LayCoins(_config, motor);
        var at = motor.WorldPlacerPosition;
        // The height passed is what is left up to JumpHeight, so a higher start gives a smaller
        // lift: from a Y of 20 with a JumpHeight of 100 it is 80.
        motor.ForceCustomJump(motor.WorldBodyCenterPosition.Z, at.Y, new(
            _config.JumpHeightCurve, motor.ForwardSpeedTarget, _config.JumpHeight - at.Y, _config.JumpDistance, _config.JumpApexTime,
            DisableDoubleTapDuringJump: true, EnableFastDive: true, DisallowJump: true, ClearsObstacles: true), incrementJumpCounter: true);
    }

    private void LayCoins(PogostickPickupConfig config, CharacterMotor motor)
    {
        var despawner = AutoDespawner.Spawn(_despawner!);
        config.CoinSpawner!.Spawn(motor.WorldPlacerPosition, despawner.SceneObject, this, motor);
        // The limit is the end of the leap plus the offset: body Z 500, distance 300 and offset 50
        // give 850.
        despawner.Init(motor, motor.WorldBodyCenterPosition.Z + config.JumpDistance + config.CoinDespawnOffset);
        despawner.Add(config.CoinSpawner.SpawnedTransforms);
    }

    private void CleanUp()
    {
        _powers!.DeactivateAndRemoveAllPowers();
        System<BoosterSystem>()?.FinishFlightIfNeeded();
    }
}
