using MAVRO.Base.Clocks;
using MAVRO.Base.Geometry;
using MAVRO.Engine.Physics;
using MAVRO.Track.World;

namespace MAVRO.Track.Pickups;

/// <summary>Lets a pick-up fly to a magnet.</summary>
public sealed class Magnetizable : Component
{
    /// <summary>The pick-up, with all that flies along.</summary>
    [Authored] private Transform _rootTransform;
    [Authored] private bool _onlyMagnetizedBySpringShoes;

    /// <summary>Off in flight: the character takes it only when it has arrived.</summary>
    [Authored] private Collider? _magnetizableCollider;
    [Authored] private Pickup? _associatedPickup;

    /// <summary>From where the coin magnet would have it.</summary>
    [Authored] private Vector3 _springShoesTargetOffset = new(0, -6, 0);

    /// <summary>It shrinks on its way, or a stream of coins would hide the character.</summary>
    [Authored] private KeyCurve? _sizeInFlight;
    private FrameLoop? _flight;
    private Transform _goal = null!;
    private Vector3 _start, _offset;
    private float _duration, _share;
    private Action<Magnetizable>? _onMagnetizeCompletedCallback;

    public Pickup? AssociatedPickup => _associatedPickup;

    /// <param name="characterCenter">A floor between here and there holds it back.</param>
    public void StartMagnetizer(Transform goal, Vector3 characterCenter, float speed, bool isSpringShoes, Action<Magnetizable> onCompleted)
    {
        if (_onlyMagnetizedBySpringShoes && !isSpringShoes) return;
        var way = characterCenter - _rootTransform.Position;
        var distance = way.Length();
        if (distance > 0 && RayCastHelper.Raycast(_rootTransform.Position, way / distance, distance, Layers.UpperFloor.Mask)) return;
        _onMagnetizeCompletedCallback = onCompleted;
        if (_magnetizableCollider != null) _magnetizableCollider.Enabled = false;
        (_goal, _start, _offset) = (goal, _rootTransform.LocalPosition, isSpringShoes ? _springShoesTargetOffset : Vector3.Zero);
        (_duration, _share) = (Vector3.Distance(goal.Position, _rootTransform.Position) / speed, 0);
        _flight?.Start();
    }

    public void StopMagnetizer() => _flight?.Stop();

    protected override void OnCreated() => _flight = new(this, Fly);

    protected override void OnEnabled()
    {
        Resize(0);
        if (_magnetizableCollider != null) _magnetizableCollider.Enabled = true;
    }

    protected override void OnDisabled() => StopMagnetizer();

    private void Resize(float flown)
    {
        if (_sizeInFlight != null) _rootTransform.LocalScale = new(_sizeInFlight.At(flown));
    }

    /// <summary>Ever faster, to wherever the goal is by now. The start is kept in its parent's terms, so that it follows when the world shifts.</summary>
    private bool Fly()
    {
        if (_share >= 1)
        {
            Resize(0);
            _onMagnetizeCompletedCallback?.Invoke(this);
            if (_magnetizableCollider != null) _magnetizableCollider.Enabled = true;
            return false;
        }
        _share = _duration > 0 ? _share + VantorTime.deltaTime / _duration : 1;
        var from = _rootTransform.SceneObject.Parent?.Transform.ToWorld(_start) ?? _start;
        _rootTransform.Position = Vector3.Lerp(from, _goal.Position + _offset, MathF.Min(_share * _share, 1));
        Resize(_share);
        return true;
    }
}
