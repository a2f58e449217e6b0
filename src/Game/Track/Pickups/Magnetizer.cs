/*
 * Switches a trigger on and off and sends the pick-ups that enter it flying to the character.
 * _isSpringShoesMagnet chooses what switches it: changes of the magnet power, or owners that sign
 * up and leave. OnTriggerEnter starts the flight of the Magnetizable it finds, which calls Collect
 * on arrival, and only then is the pick-up taken.
 */
using MAVRO.Base.Logging;
using MAVRO.Engine.Physics;
using MAVRO.Events;
using MAVRO.Presentation.Characters;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Powers;

namespace MAVRO.Track.Pickups;

/// <summary>Draws pick-ups that come near to the character: all the time while the power lasts, or in high jumps while somebody asks for it.</summary>
public sealed class Magnetizer : Component, ITriggerListener
{
    /// <summary>How far it reaches.</summary>
    [Authored] private Collider _collider;

    /// <summary>Where on the model they fly to.</summary>
    [Authored] private ModelAttachPointType? _magnetizerAttachPoint;
    [Authored] private float _speed = 150;
    [Authored] private CharacterMotor _characterMotor;

    /// <summary>For jumps: it is switched on by its owners, not by the power.</summary>
    [Authored] private bool _isSpringShoesMagnet;
    /// <summary>
    /// With two owners, the first to leave changes nothing; the collider goes off with the last.
    /// </summary>
    private readonly List<object> _magnetOwners = new(4);
    private readonly VantorDataDelegate<PowerupStateData> _followPower;
    private readonly Action<Magnetizable> _collect;

    public Magnetizer() => (_followPower, _collect) = (FollowPower, Collect);

    public void AddMagnetOwner(object owner)
    {
        if (_magnetOwners.Contains(owner))
        {
            EngineLog.Warning("Attempting to add magnet owner twice");
            return;
        }
        _magnetOwners.Add(owner);
        _collider.Enabled = true;
    }

    public void RemoveMagnetOwner(object owner)
    {
        if (!_magnetOwners.Remove(owner)) EngineLog.Warning("Attempting to remove unregistered magnet owner");
        else _collider.Enabled = _magnetOwners.Count > 0;
    }

    public void OnTriggerEnter(Collider other)
    {
        // The magnet for jumps draws nothing while the character flies or stands on the ground.
        if (_isSpringShoesMagnet && (_characterMotor.IsFlying || _characterMotor.Grounded)) return;
        if (other.SceneObject.GetBelow<Magnetizable>() is not { } found) return;
        // Where the model has no such attach point, they fly to this object instead.
        var goal = _characterMotor.SceneObject.GetBelow<ModelAttachPoints>()?.GetAttachPoint(_magnetizerAttachPoint) ?? Transform;
        found.StartMagnetizer(goal, _characterMotor.WorldBodyCenterPosition, _speed * _characterMotor.SpeedModifier, _isSpringShoesMagnet, _collect);
    }

    protected override void OnCreated() => _collider.SensesAll = true;

    protected override void OnEnabled()
    {
        // Off at first, until the power changes or an owner is added.
        _collider.Enabled = false;
        if (!_isSpringShoesMagnet) Listen(EventProvider.Powerup_StateChanged, _followPower);
    }

    private void FollowPower(PowerupStateData state)
    {
        // Other powers report through the same event and must not switch the magnet.
        if (state.Type == PowerType.Magnet) _collider.Enabled = state.Enabled;
    }

    private void Collect(Magnetizable arrived)
    {
        // The flight takes time, so either side may be gone or switched off when it ends; then
        // nothing is picked up.
        if (this.IsAlive() && SceneObject.ActiveInHierarchy && arrived.IsAlive()) arrived.AssociatedPickup?.PickUp(_characterMotor);
    }
}
