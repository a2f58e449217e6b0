using MAVRO.Base.Clocks;
using MAVRO.Base.Toggles;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Tweens;

namespace MAVRO.Presentation.Cameras;

/// <summary>Widens the view on tall and narrow screens, so that all lanes stay in sight.</summary>
public sealed class CameraFovScreenAspectAdjuster : Component
{
    private const float LeastDifference = 0.0001f;

    [Authored] private Camera? _camera;

    /// <summary>Width to height. From here on narrower screens get a wider view.</summary>
    [Authored] private float _maxAspect = 9 / 16f;

    /// <summary>In degrees.</summary>
    [Authored] private float _maxFov = 70, _scalingFov = 90;

    /// <summary>Here the view has reached its second width, and it goes on growing.</summary>
    [Authored] private float _scalingAspect = 6 / 13f;

    public void RefreshFOV()
    {
        if (_camera.IsAlive()) _camera.FieldOfView = ComputeFov();
    }

    public float ComputeFov()
    {
        if (_camera!.Aspect > _maxAspect) return _maxFov;
        return float.Lerp(_maxFov, _scalingFov, (_camera.Aspect - _maxAspect) / (_scalingAspect - _maxAspect));
    }

    public void RefreshScalingAspect() => _scalingAspect = Math.Min(_maxAspect - LeastDifference, _scalingAspect);

    protected override void OnEnabled()
    {
        RefreshScalingAspect();
        RefreshFOV();
    }
}

public static class CameraUtils
{
    /// <summary>Where a thing has to be to appear at the same spot for another camera.</summary>
    public static Vector3 ConvertPositionBetweenCameraSpaces(Camera sourceCamera, Camera targetCamera, Vector3 worldPosition) =>
        ConvertPositionBetweenCameraSpaces(sourceCamera, targetCamera, worldPosition, Vector3.Distance(sourceCamera.Transform.Position, worldPosition));

    /// <param name="distance">From the target camera.</param>
    public static Vector3 ConvertPositionBetweenCameraSpaces(Camera sourceCamera, Camera targetCamera, Vector3 worldPosition, float distance) =>
        targetCamera.FromViewport(sourceCamera.ToViewport(worldPosition) with { Z = distance });
}

/// <summary>Stands where another object stands, and shakes on demand.</summary>
public sealed class MainCameraController : Component
{
    [Authored] private float _shakeStrength = 1.5f;

    /// <summary>In seconds.</summary>
    [Authored] private float _shakeDuration = 0.4f;
    private Vector3 _shake;

    [Authored] public Transform? CurrentTransformTarget { get; set; }

    public void Shake()
    {
        var strength = new Vector3(_shakeStrength, _shakeStrength, 0);
        Tween.Shake(this, static c => c._shake, static (c, shake) => c._shake = shake, strength, _shakeDuration);
    }

    protected override void OnLateUpdate()
    {
        if (CurrentTransformTarget.IsAlive())
            (Transform.Position, Transform.Rotation) = (CurrentTransformTarget.Position + _shake, CurrentTransformTarget.Rotation);
    }
}

/// <summary>Follows another object, on each axis as closely as it is told.</summary>
public sealed class SmoothFollow : Component
{
    [Authored] private Transform? _defaultTarget;

    /// <summary>Switched off, an axis follows at once. The values are seconds.</summary>
    [Authored] private ToggleFloat _smoothPosX = new(), _smoothPosY = new(), _smoothPosZ = new();
    [Authored] private Vector3 _positionOffset;

    /// <summary>Switched off, an axis keeps its angle.</summary>
    [Authored] private ToggleFloat _smoothRotX = new(), _smoothRotY = new(), _smoothRotZ = new();
    private float _posSmoothVelocity, _rotSmoothVelocity;
    private Vector3 _baseRotation;

    public Transform? Target { get; set; }

    public float SmoothPosition(float current, float target, float smoothTime) => Damp(current, target, ref _posSmoothVelocity, smoothTime);
    public float SmoothRotation(float current, float target, float smoothTime) => Damp(current, current + MathF.IEEERemainder(target - current, 360), ref _rotSmoothVelocity, smoothTime);

    public void FastForward()
    {
        if (Target.IsAlive()) (Transform.Position, Transform.LocalAngles) = (Target.Position, Target.LocalAngles);
    }

    protected override void OnCreated()
    {
        _baseRotation = Transform.LocalAngles;
        if (_defaultTarget.IsAlive()) Target = _defaultTarget;
    }

    protected override void OnUpdate()
    {
        if (!Target.IsAlive()) return;
        var (at, to, angles) = (Transform.Position, Target.Position, Target.LocalAngles);
        Transform.Position = new(
            Follow(at.X, to.X, _smoothPosX, _positionOffset.X),
            Follow(at.Y, to.Y, _smoothPosY, _positionOffset.Y),
            Follow(at.Z, to.Z, _smoothPosZ, _positionOffset.Z));
        Transform.LocalAngles = new(
            Turn(_baseRotation.X, angles.X, _smoothRotX),
            Turn(_baseRotation.Y, angles.Y, _smoothRotY),
            Turn(_baseRotation.Z, angles.Z, _smoothRotZ));
    }

    private static float Damp(float current, float target, ref float velocity, float smoothTime)
    {
        var (dt, w) = (VantorTime.deltaTime, 2 / Math.Max(smoothTime, 0.0001f));
        var x = w * dt;
        var decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
        var (change, pull) = (current - target, (velocity + w * (current - target)) * dt);
        velocity = (velocity - w * pull) * decay;
        return target + (change + pull) * decay;
    }

    private float Follow(float current, float target, ToggleFloat smooth, float offset) => smooth.On ? SmoothPosition(current, target, smooth.Value) + offset : target;
    private float Turn(float start, float target, ToggleFloat smooth) => smooth.On ? SmoothRotation(start, target, smooth.Value) : start;
}
