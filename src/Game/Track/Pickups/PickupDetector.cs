using MAVRO.Base.Logging;
using MAVRO.Engine.Physics;
using MAVRO.Events;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Stumble;
using MAVRO.Track.World;

namespace MAVRO.Track.Pickups;

/// <summary>Collects what lies on the way of the character: one ray a frame, as long as the way it made.</summary>
public sealed class PickupDetector : Component
{
    [Authored] private CharacterMotor _motor;
    [Authored] private CharacterCollision _characterCollision;

    /// <summary>How far ahead the ray begins, as a share of its length.</summary>
    [Authored] private float _offset;

    /// <summary>Where the ray begins, seen from the feet.</summary>
    [Authored] private Vector3 _raycastOutsetOffset;

    /// <summary>More than 1: frames overlap, and nothing is missed when the speed rises.</summary>
    [Authored] private float _lookaheadModifier = 1;
    [Authored] private int _maxNumHitsPerFrame = 2;
    private static readonly Vector3 _middleOfSight = new(0, 15, -25), _halfSight = new(18, 25, 37);

    private readonly VantorDelegate _reset, _startPogostick, _endPogostick;
    private readonly List<Collider> _inSight = [];
    private RayHit[] _hits = [];
    private Vector3 _lastPosition;
    private bool _isOnPogostick;

    public PickupDetector()
    {
        _reset = () => _lastPosition = Vector3.Zero;
        _startPogostick = () => _isOnPogostick = true;
        _endPogostick = () => _isOnPogostick = false;
    }

    protected override void OnCreated()
    {
        _hits = new RayHit[_maxNumHitsPerFrame];
        Listen(_motor.OnWorldRepositioned, ShiftBack);
        Listen(EventProvider.State_GameStartedRun, _reset);
        Listen(EventProvider.Pickups_PogoStick, _startPogostick);
        Listen(EventProvider.Powerup_PogoStickDisabled, _endPogostick);
        Listen(EventProvider.Motor_Killed, ClearSight);
    }

    protected override void OnUpdate()
    {
        var (now, before) = (Transform.Position, _lastPosition);
        _lastPosition = now;
        if (!_characterCollision.ColliderEnable || before == Vector3.Zero || before == now) return;
        var way = now - before;
        var length = way.Length() * _lookaheadModifier;
        var origin = now + _raycastOutsetOffset + new Vector3(0, 0, length * _offset);
        Collect(origin, Vector3.UnitZ, length);
        if (_isOnPogostick) Collect(origin, Vector3.Normalize(way), length); // it rises and falls steeply
    }

    private void Collect(Vector3 origin, Vector3 direction, float length)
    {
        var count = Stage.Current.Part<CollisionWorld>().Raycast(origin, direction, length, Layers.Pickup.Mask, _hits);
        for (var i = 0; i < count; i++)
        {
            var found = _hits[i].Collider.SceneObject;
            if (found.Get<Pickup>() is { } pickup) pickup.PickUp(_motor);
            else EngineLog.Warning("Ran into object without pickup script : " + found.Name);
        }
        Array.Clear(_hits);
    }

    /// <summary>The lens comes close: nothing may hang between it and whoever was caught.</summary>
    private void ClearSight(DeathCause cause)
    {
        _inSight.Clear();
        Stage.Current.Part<CollisionWorld>().OverlapBox(Transform.Position + _middleOfSight, _halfSight, Layers.Pickup.Mask, _inSight);
        foreach (var collider in _inSight) collider.SceneObject.Get<Pickup>()?.Despawn();
    }

    private void ShiftBack(float amount)
    {
        if (_lastPosition != Vector3.Zero) _lastPosition.Z -= amount;
    }
}
