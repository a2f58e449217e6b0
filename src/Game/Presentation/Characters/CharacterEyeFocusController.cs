/*
 * Turns the direction from head to focus point into two angles and writes them, clamped, as a
 * texture offset on the eye material. Updates do nothing until Initialize has given settings,
 * AssignMeshRenderer a face and AssignScreenFocusPoint a target. While the point is in reach, the
 * target itself is moved about its remembered position, so the gaze wanders. When the angles pass
 * the limits the eyes go straight and a blink covers the change; the limits then shrink, so the
 * gaze doesn't flicker at the edge.
 */
using MAVRO.Base.Chance;
using MAVRO.Base.Clocks;
using MAVRO.Engine.Drawing;

namespace MAVRO.Presentation.Characters;

/// <summary>Turns the eyes of a character towards a point, lets them wander a little, and looks away when the point is out of reach.</summary>
public sealed class CharacterEyeFocusController : Component
{
    private enum FocusState { LookingAway, LookingAtFocusPoint }

    /// <summary>From radians to the offset of the eyes' texture.</summary>
    [Authored] private Vector2 _textureOffsetMultiplier = new(0.1f);
    [Authored] private Transform _headTransform;

    /// <summary>The point between the eyes.</summary>
    [Authored] private Transform _defaultFocusOrigin;

    /// <summary>Clips move these when they want the eyes for themselves.</summary>
    [Authored] private Transform? _focusOriginWhenAnimated, _focusTargetWhenAnimated;
    /// <summary>
    /// Multiplies the settings' wander area when Initialize runs; a later change has no effect
    /// until the next Initialize.
    /// </summary>
    [Authored] private Vector2 _focusAreaScale = Vector2.One;

    /// <summary>Follows the point exactly, for tuning.</summary>
    [Authored] private bool _debugMode;

    private Transform? _defaultFocusTarget;
    private CharacterBlinkController? _blinkController;
    private SkinnedRenderer? _faceRenderer;
    private EyeFocusSettings? _focusSettings;
    private FocusState _currentState = FocusState.LookingAtFocusPoint;
    private float _focusShiftTimer, _focusShiftWaitTime;
    /// <summary>
    /// The target's local position at rest. Each wander starts from here, so the shifts don't add
    /// up and carry the target away.
    /// </summary>
    private Vector3 _originalFocusPosition;
    private Vector2 _currentOffsetLimits, _focusAreaSize;

    /// <summary>
    /// CharacterGraphics writes this every update from the height of its control transform. While
    /// true, the animated origin and target are used if they are alive, and the gaze can't be lost.
    /// </summary>
    public bool IsEyeBeingAnimated { get; set; }

    private bool IsReady => _faceRenderer.IsAlive() && _focusSettings != null;

    /// <summary>Without settings the gaze stays where it is.</summary>
    public void Initialize(CharacterGraphics graphics, EyeFocusSettings? settings)
    {
        (_focusSettings, _blinkController) = (settings, graphics.BlinkController);
        if (settings != null) (_currentOffsetLimits, _focusAreaSize) = (settings.TextureOffsetLimit, settings.FocusAreaSize * _focusAreaScale);
    }

    public void AssignMeshRenderer(SkinnedRenderer? renderer)
    {
        if (!renderer.IsAlive()) return;
        _faceRenderer = renderer;
        EnableEyeFocusIfValid();
    }

    public void AssignScreenFocusPoint(Transform? point)
    {
        _defaultFocusTarget = point;
        if (point != null) _originalFocusPosition = point.LocalPosition;
    }

    /// <summary>A head without such eyes switches this off.</summary>
    public void EnableEyeFocusIfValid()
    {
        if (!IsReady) return;
        Enabled = _faceRenderer!.Mesh.IsAlive() && _focusSettings!.EyeMaterialIndex < _faceRenderer.SharedMaterials.Count;
        // A target left in the middle of a wander goes back to its rest position before the eyes
        // start again.
        if (Enabled && _defaultFocusTarget.IsAlive()) _defaultFocusTarget.LocalPosition = _originalFocusPosition;
    }

    /// <summary>
    /// Both axes have to fit, and the limit itself still counts as inside.
    /// </summary>
    public bool IsOffsetWithinLimit(float x, float y) => MathF.Abs(x) <= _currentOffsetLimits.X && MathF.Abs(y) <= _currentOffsetLimits.Y;

    /// <summary>
    /// The sizes are half extents: 25 by 20 at a scale of one reaches 25 to either side and 20 up
    /// or down. Depth stays as it is at rest.
    /// </summary>
    public Vector3 GetPositionInsideFocusArea() => new(Wander(_focusAreaSize.X), Wander(_focusAreaSize.Y), 0);

    public float GetFocusShiftWaitTime() => EngineRandomGen.DefaultRandom.Range(_focusSettings!.MinTimeBetweenShifts, _focusSettings.MaxTimeBetweenShifts);

    protected override void OnUpdate()
    {
        if (!IsReady || !_defaultFocusTarget.IsAlive() || !_faceRenderer!.SceneObject.ActiveInHierarchy) return;
        if (_debugMode)
        {
            IsEyeBeingAnimated = false;
            // Takes the target's present place as its rest position, so a target moved by hand
            // while tuning isn't pulled back.
            _originalFocusPosition = _defaultFocusTarget.LocalPosition;
            UpdateLimits();
            Look(Vector2.Clamp(GetOffset(), -_currentOffsetLimits, _currentOffsetLimits));
            return;
        }

        _focusShiftTimer += VantorTime.deltaTime;
        // The wait starts at zero, so the first update in focus shifts at once. The timer also
        // runs while looking away, so a shift may come right after the return.
        if (_currentState == FocusState.LookingAtFocusPoint && _focusShiftTimer >= _focusShiftWaitTime)
        {
            _defaultFocusTarget.LocalPosition = _originalFocusPosition + GetPositionInsideFocusArea();
            (_focusShiftTimer, _focusShiftWaitTime) = (0, GetFocusShiftWaitTime());
        }

        var offset = GetOffset();
        var state = IsEyeBeingAnimated || IsOffsetWithinLimit(offset.X, offset.Y) ? FocusState.LookingAtFocusPoint : FocusState.LookingAway;
        if (state != _currentState)
        {
            _currentState = state;
            // Done once, at the change. Nothing else turns the eyes while they look away, so they
            // stay straight.
            if (state == FocusState.LookingAway) Look(Vector2.Zero);
            _blinkController.OrNull()?.Blink();
        }
        // Comes after the state change, so eyes that have just found the point again are clamped
        // to the full limit.
        UpdateLimits();
        if (state == FocusState.LookingAtFocusPoint) Look(Vector2.Clamp(offset, -_currentOffsetLimits, _currentOffsetLimits));
    }

    private static float Wander(float size) => EngineRandomGen.DefaultRandom.Range(-size, size);

    private void UpdateLimits()
    {
        // With the default settings a gaze is lost beyond 0.5 and found again at 0.4 or less. At
        // 0.45 it keeps whichever state it had.
        _currentOffsetLimits = _focusSettings!.TextureOffsetLimit;
        if (_currentState == FocusState.LookingAway) _currentOffsetLimits -= _focusSettings.OutOfFocusOffsetDecrease;
    }

    /// <summary>In radians, from straight ahead.</summary>
    private Vector2 GetOffset()
    {
        var origin = IsEyeBeingAnimated ? _focusOriginWhenAnimated.OrNull() ?? _defaultFocusOrigin : _defaultFocusOrigin;
        var target = IsEyeBeingAnimated ? _focusTargetWhenAnimated.OrNull() ?? _defaultFocusTarget! : _defaultFocusTarget!;
        // Runs from target to eyes, so a target on the head's negative Z axis gives a positive Z
        // and angles of zero. With X 1, Y 0 and Z 2 in head space the result is about 0.46 across
        // and 0 up. A target behind the head gives angles near pi and so falls out of reach.
        var ahead = origin.Position - target.Position;
        // Origin and target in one place have no direction to normalize; that counts as straight
        // ahead.
        if (ahead == Vector3.Zero) return Vector2.Zero;
        var d = Vector3.Transform(Vector3.Normalize(ahead), Quaternion.Inverse(_headTransform.Rotation));
        return new(MathF.Atan2(d.X, d.Z), MathF.Atan2(d.Y, d.Z));
    }

    private void Look(Vector2 offset)
    {
        // Checked again at each write, because CharacterGraphics replaces the renderer's material
        // list when it dresses the head.
        if (_focusSettings!.EyeMaterialIndex < _faceRenderer!.SharedMaterials.Count)
            _faceRenderer.OwnMaterial(_focusSettings.EyeMaterialIndex).TextureOffset = offset * _textureOffsetMultiplier;
    }
}
