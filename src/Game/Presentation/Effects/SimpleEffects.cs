using MAVRO.Base.Clocks;
using MAVRO.Base.Components;
using MAVRO.Base.Pools;
using MAVRO.Engine.Drawing.Effects;

namespace MAVRO.Presentation.Effects;

/// <summary>Carries objects along with the character without turning them.</summary>
public sealed class EffectFollowPlayerAxis : Component
{
    [Authored] private Transform[] _effectRoots = [];
    private Quaternion[] _effectRotation = [];

    protected override void OnCreated() => _effectRotation = Array.ConvertAll(_effectRoots, root => root.Rotation);

    protected override void OnUpdate()
    {
        if (RunCharacter.Motor is not { } motor) return;
        for (var i = 0; i < _effectRoots.Length; i++) (_effectRoots[i].Position, _effectRoots[i].Rotation) = (motor.Transform.Position, _effectRotation[i]);
    }
}

/// <summary>The time by which all pick-ups turn, so that they turn as one.</summary>
public sealed class EffectsController : Component
{
    public static float RotationTime { get; set; }

    protected override void OnUpdate() => RotationTime += VantorTime.deltaTime;
}

/// <summary>Lets content switch a ribbon on and off.</summary>
public sealed class TrailRendererController : Component
{
    [Authored] private TrailRenderer _trailRenderer;

    [Authored] public void TurnOn() => _trailRenderer.Emitting = true;
    [Authored] public void TurnOff() => _trailRenderer.Emitting = false;
}

/// <summary>Lets content play several particle effects at once.</summary>
public sealed class SimpleParticleEffectsController : Component
{
    [Authored] private ParticleSystem[] _effects = [];

    [Authored]
    public void PlayEffects()
    {
        foreach (var effect in _effects) effect.Play();
    }

    [Authored]
    public void StopEffects()
    {
        foreach (var effect in _effects) effect.Stop();
    }
}

/// <summary>Ends an effect after a while: back to its pool, or for good.</summary>
public sealed class SelfDestructEffect : Component
{
    [Authored] private ParticleSystem? _particleSystem;

    /// <summary>In seconds.</summary>
    [Authored] private float _timeToDestroy = 1;
    [Authored] private bool _useInstancePool = true;
    private float _timer;

    protected override void OnEnabled() => _timer = 0;

    protected override void OnUpdate()
    {
        _timer += VantorTime.deltaTime;
        if (_timer < _timeToDestroy) return;
        _timer = 0;
        _particleSystem.OrNull()?.Stop();
        if (_useInstancePool) PoolRegistry.Despawn(Transform);
        else SceneObject.Destroy();
    }
}

/// <summary>Bobs to and fro.</summary>
public sealed class OffsetEffect : CacheBehavior
{
    [Authored] private Vector3 _offsets;

    /// <summary>In radians a second.</summary>
    [Authored] private float _frequency = 1;
    private Vector3 _startPos;

    protected override void OnCreated() => _startPos = Transform.LocalPosition;
    protected override void OnUpdate() => Transform.LocalPosition = _startPos + MathF.Sin(VantorTime.time * _frequency) * _offsets;
}

/// <summary>Turns round its axis, for ever.</summary>
public sealed class RotationEffect : Component
{
    [Authored] private Vector3 _axis = Vector3.One;

    /// <summary>In degrees a second.</summary>
    [Authored] private float _speed = 10;

    protected override void OnUpdate()
    {
        if (_axis == Vector3.Zero) return;
        var turn = Quaternion.CreateFromAxisAngle(Vector3.Normalize(_axis), float.DegreesToRadians(_speed * VantorTime.deltaTime));
        Transform.LocalRotation = Quaternion.Normalize(Transform.LocalRotation * turn);
    }
}

/// <summary>Holds what it is told to hold, whatever moves the objects above.</summary>
public sealed class FixedTransform : Component
{
    [Authored] private bool _fixPosition, _localPosition, _fixRotation, _localRotation, _fixScale;
    [Authored] private Vector3 _position;

    /// <summary>In degrees.</summary>
    [Authored] private Vector3 _rotation;
    [Authored] private Vector3 _scale = Vector3.One;

    protected override void OnLateUpdate()
    {
        if (_fixPosition && _localPosition) Transform.LocalPosition = _position;
        else if (_fixPosition) Transform.Position = _position;
        if (_fixRotation && _localRotation) Transform.LocalAngles = _rotation;
        else if (_fixRotation) Transform.Rotation = Rotation.FromAngles(_rotation);
        if (_fixScale) Transform.LocalScale = _scale;
    }
}
