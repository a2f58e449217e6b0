using MAVRO.Base.Clocks;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Physics;
using MAVRO.Runner.Motor;
using MAVRO.Track.World;

namespace MAVRO.Presentation.Cameras;

/// <summary>Where the follow camera stands.</summary>
public sealed class RunnerCameraConfig : DataAsset
{
    /// <summary>From the middle of the character.</summary>
    [Authored] public Vector3 DefaultCameraOffset { get; private set; } = new(0, 4, -8);

    /// <summary>In degrees.</summary>
    [Authored] public Vector3 DefaultCameraRotation { get; private set; } = new(18, 0, 0);
}

/// <summary>A plain camera behind a character. Whoever places it calls <see cref="UpdateCamera()"/> each frame, after the character has moved.</summary>
public sealed class RunnerCameraController : Component
{
    private const float GroundSpeed = 2, HeightSpeed = 5, LaneSpeed = 10, LaneShare = 0.85f;

    /// <summary>How far ahead a low ceiling matters, and how far below it the camera stays.</summary>
    private const float CeilingAhead = 16, CeilingGap = 1;

    private static readonly RayHit[] _hit = new RayHit[1];

    [Authored] private CharacterMotor? _characterMotion;
    [Authored] private RunnerCameraConfig _config;
    [Authored] private CameraZoneDetector? _detector;

    /// <summary>How far it may rise above its usual height over the character.</summary>
    [Authored] private float _maxOffsetY = 2.2f;

    /// <summary>How low it may sink, in parts of that height.</summary>
    [Authored] private float _minOffsetYScale = 0.25f;
    private float _cameraCurrentHeight, _cameraCurrentX, _cameraMiddleLanePosition, _velocityY;

    public Transform TargetTransform => Transform;
    public Vector3 DefaultCameraOffset => _config.DefaultCameraOffset;

    /// <summary>At once behind the character.</summary>
    public void ResetPosition()
    {
        if (!_characterMotion.IsAlive()) return;
        Transform.Position = _characterMotion.WorldBodyCenterPosition + DefaultCameraOffset;
        Transform.LocalAngles = _config.DefaultCameraRotation;
        (_cameraCurrentX, _cameraCurrentHeight) = (Transform.Position.X, Transform.Position.Y);
        _cameraMiddleLanePosition = _cameraCurrentX;
    }

    /// <summary>The character was somewhere else a moment ago: the camera goes with it.</summary>
    public void MoveThroughPortal(Vector3 oldCharacterCenterPosition)
    {
        if (!_characterMotion.IsAlive()) return;
        var way = _characterMotion.WorldBodyCenterPosition - oldCharacterCenterPosition;
        Transform.Position += way;
        _cameraCurrentX = Transform.Position.X;
        _cameraMiddleLanePosition += way.X;
    }

    /// <summary>The height under the ceiling above the camera, or under the one that it is about to meet. Infinite under the open sky.</summary>
    public float TraceHeight(Vector3 characterRootPosition)
    {
        var (at, under, rise) = (Transform.Position, float.PositiveInfinity, 0f);
        var from = at with { Y = MathF.Min(_cameraCurrentHeight - 2, characterRootPosition.Y) };
        var reach = DefaultCameraOffset.Y + characterRootPosition.Y + 1 - from.Y;
        if (Hits(from, Vector3.UnitY, reach) is { } above && Hits(characterRootPosition, -Vector3.UnitY, 1000) != null)
            (under, rise) = (above - CeilingGap, above - CeilingGap - _cameraCurrentHeight);
        if (Stage.Current.Part<Scenery>().MainCamera is not { } camera) return under;
        var topOfView = Vector3.Normalize(camera.FromViewport(new(0.5f, 1, 1)) - camera.Transform.Position);
        return Hits(at with { Y = _cameraCurrentHeight + rise }, topOfView, CeilingAhead) is { } ahead ? ahead - CeilingGap : under;
    }

    public void UpdateCamera()
    {
        if (_characterMotion.IsAlive()) UpdateCamera(_characterMotion.WorldBodyCenterPosition);
    }

    public void UpdateCamera(Vector3 characterPosition)
    {
        Transform.LocalAngles = _config.DefaultCameraRotation;
        var (dt, goal) = (VantorTime.deltaTime, characterPosition.Y + DefaultCameraOffset.Y);
        RideSlope(goal, dt);
        if (_detector is { InActiveZone: true })
        {
            goal = MathF.Min(goal, _detector.GetMaxCameraHeight());
            if (_detector.StopsCamera()) return;
        }
        EaseHeight(goal, dt);
        var usual = DefaultCameraOffset.Y;
        _cameraCurrentHeight = Math.Clamp(_cameraCurrentHeight, characterPosition.Y + usual * _minOffsetYScale, characterPosition.Y + usual + _maxOffsetY);
        Transform.Position = new(FollowLane(characterPosition.X, dt), _cameraCurrentHeight, characterPosition.Z + DefaultCameraOffset.Z);
    }

    protected override void OnCreated() => SceneObject.SetParent(null);

    protected override void OnStarted()
    {
        ResetPosition();
        (_cameraCurrentHeight, _cameraCurrentX) = (DefaultCameraOffset.Y, 0); // eases from there to the character
    }

    /// <summary>The height of the nearest solid that way.</summary>
    private static float? Hits(Vector3 from, Vector3 way, float reach) =>
        Stage.Current.Part<CollisionWorld>().Raycast(from, way, reach, Layers.Environment.Mask, _hit) > 0 ? _hit[0].Point.Y : null;

    private static float Share(float speed, float dt) => 1 - MathF.Exp(-speed * dt);

    /// <summary>Up and down with the ground, as long as that leads towards the goal.</summary>
    private void RideSlope(float goal, float dt)
    {
        if (_characterMotion is { Grounded: true }) _velocityY = float.Lerp(_velocityY, _characterMotion.Velocity.Y, Math.Clamp(GroundSpeed * dt, 0, 1));
        if ((goal - _cameraCurrentHeight) * _velocityY > 0) _cameraCurrentHeight += _velocityY * dt;
    }

    /// <summary>A jump alone doesn't move it.</summary>
    private void EaseHeight(float goal, float dt)
    {
        if (_characterMotion is { Grounded: false } && _cameraCurrentHeight < goal)
        {
            goal -= _characterMotion.Abilities.JumpHeight;
            if (_cameraCurrentHeight > goal) return;
        }
        _cameraCurrentHeight = float.Lerp(_cameraCurrentHeight, goal, Share(HeightSpeed, dt));
    }

    /// <summary>Most of the way for one lane; from the second on its middle moves as well.</summary>
    private float FollowLane(float x, float dt)
    {
        const float lane = WorldConstants.CellWidth;
        var aside = x - _cameraMiddleLanePosition;
        if (MathF.Abs(aside) > 1.5f * lane)
        {
            _cameraMiddleLanePosition += (MathF.Floor(aside / lane) - MathF.Sign(aside)) * lane;
            aside = x - _cameraMiddleLanePosition;
        }
        return _cameraCurrentX = float.Lerp(_cameraCurrentX, _cameraMiddleLanePosition + LaneShare * aside, Share(LaneSpeed, dt));
    }
}
