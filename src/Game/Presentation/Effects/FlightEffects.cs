/*
 * Moves and turns the effects of a jetpack and of a pogo stick. JetpackEffectsController passes
 * attach points on to its left and right JetpackCloudController and runs a timed boost that tilts
 * and stretches its own transform. Each cloud then follows its target in late update with a
 * lagging yaw and a sway. PogostickEffectsController does a simpler version for one cloud: it
 * copies the target's angles without lag and adds a sway. In both, attaching sets the target and
 * detaching clears it, which leaves the cloud where it last was.
 */
using MAVRO.Base.Clocks;
using MAVRO.Presentation.Characters;

namespace MAVRO.Presentation.Effects;

/// <summary>What blows out of a flying pack. Climbing tilts it and makes it longer.</summary>
public sealed class JetpackEffectsController : Component
{
    [Authored] private JetpackCloudController? _leftCloud, _rightCloud;
    [Authored] private ModelAttachPointType? _leftCloudAttachPoint, _rightCloudAttachPoint;
    [Authored] private KeyCurve _heightAdjustmentCurve = KeyCurve.Linear;

    /// <summary>In seconds.</summary>
    [Authored] private float _heightAdjustmentTime = 0.1f;

    /// <summary>In degrees.</summary>
    [Authored] private Vector3 _heightAdjustmentRotationVector = -Vector3.UnitX;
    [Authored] private Vector3 _heightAdjustmentScaleVector = Vector3.UnitZ;
    private Vector3 _baseRotation, _baseScale;
    /// <summary>
    /// Seconds left of the boost. At 0 or below, OnUpdate leaves the pose alone.
    /// </summary>
    private float _boostTimer;

    public void AttachToJetpack(ModelAttachPoints attachPoints)
    {
        _leftCloud.OrNull()?.Attach(attachPoints.GetAttachPoint(_leftCloudAttachPoint));
        _rightCloud.OrNull()?.Attach(attachPoints.GetAttachPoint(_rightCloudAttachPoint));
    }

    /// <summary>
    /// Runs for the whole adjustment time, so the curve is read from its start.
    /// </summary>
    public void StartBoost() => StartBoost(_heightAdjustmentTime);
    public void StartBoost(float time) => _boostTimer = time;

    public void Detach()
    {
        _leftCloud.OrNull()?.Detach();
        _rightCloud.OrNull()?.Detach();
    }

    protected override void OnCreated() => (_baseRotation, _baseScale) = (Transform.LocalAngles, Transform.LocalScale);

    protected override void OnUpdate()
    {
        if (_boostTimer <= 0) return;
        _boostTimer -= VantorTime.deltaTime;
        // Time left becomes progress: with 0.1 s to adjust and 0.05 s left, the curve is read at
        // 0.5. An adjustment time of 0 goes straight to 1, which also avoids dividing by zero.
        var amount = _heightAdjustmentCurve.At(_heightAdjustmentTime > 0 ? 1 - _boostTimer / _heightAdjustmentTime : 1);
        // Adds to the stored base and not to the current pose, so frames don't pile up. When the
        // timer runs out the last pose stays until OnDisabled.
        Transform.LocalAngles = _baseRotation + amount * _heightAdjustmentRotationVector;
        Transform.LocalScale = _baseScale + amount * _heightAdjustmentScaleVector;
    }

    /// <summary>
    /// Puts the base pose back, so that the next boost doesn't begin tilted.
    /// </summary>
    protected override void OnDisabled() => (_boostTimer, Transform.LocalAngles, Transform.LocalScale) = (0, _baseRotation, _baseScale);
}

/// <summary>One cloud at a nozzle: it trails the turns of the pack and sways.</summary>
public sealed class JetpackCloudController : Component
{
    /// <summary>In radians, and radians a second.</summary>
    [Authored] private float _rotationOffset, _rotationSpeed;

    /// <summary>In degrees.</summary>
    [Authored] private float _rotationIntensity;

    /// <summary>About how many seconds it lags.</summary>
    [Authored] private float _rotationTime = 0.1f;
    private Transform? _target;
    private Vector3 _baseRotation;
    private float _yaw, _localTime;

    public void Attach(Transform? target)
    {
        _target = target;
        // The sway clock starts at the game time of attaching. With no target, position and clock
        // stay as they are.
        if (target != null) (Transform.Position, _localTime) = (target.Position, VantorTime.time);
    }

    public void Detach() => _target = null;

    protected override void OnCreated() => _baseRotation = Transform.LocalAngles;
    /// <summary>
    /// Enabling forgets the target, so Attach has to come after it.
    /// </summary>
    protected override void OnEnabled() => (_target, _yaw) = (null, 0);

    protected override void OnLateUpdate()
    {
        if (!_target.IsAlive()) return;
        Transform.Position = _target.Position;
        _localTime += VantorTime.deltaTime;
        // Takes the short way round, between -180 and 180: a target at 350 with a base of 0 gives
        // -10, not 350.
        var goal = MathF.IEEERemainder(_target.LocalAngles.Y - _baseRotation.Y, 360);
        // Closes a share of the gap that depends on the time passed: with a lag of 0.1 s, a frame
        // of 0.05 s closes about 63 percent. The lower bound keeps a lag of 0 from dividing by
        // zero.
        _yaw += (goal - _yaw) * (1 - MathF.Exp(-2 * VantorTime.deltaTime / Math.Max(_rotationTime, 0.0001f)));
        var sway = MathF.Sin(_rotationOffset + _localTime * _rotationSpeed) * _rotationIntensity;
        // The sway is added only here and never enters _yaw, so it doesn't disturb the lag.
        Transform.LocalAngles = _baseRotation with { Y = _baseRotation.Y + _yaw + sway };
    }
}

/// <summary>The cloud under a pogo stick.</summary>
public sealed class PogostickEffectsController : Component
{
    /// <summary>In degrees.</summary>
    [Authored] private float _cloudRotationIntensity = 5.5f;
    [Authored] private Transform _cloud;
    [Authored] private ModelAttachPointType? _cloudAttachPoint;

    /// <summary>In radians, and radians a second.</summary>
    [Authored] private float _extraRotationOffset, _extraRotationSpeed;
    private Transform? _target;

    public void AttachToPogostick(ModelAttachPoints attachPoints) => _target = attachPoints.GetAttachPoint(_cloudAttachPoint);
    public void Dettach() => _target = null;

    protected override void OnLateUpdate()
    {
        if (!_target.IsAlive()) return;
        _cloud.Position = _target.Position;
        var sway = MathF.Sin(_extraRotationOffset + _extraRotationSpeed * VantorTime.time) * _cloudRotationIntensity;
        _cloud.LocalAngles = _target.LocalAngles + new Vector3(0, sway, 0);
    }
}
