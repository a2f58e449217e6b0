/*
 * Moves its object across the window in step with the UIAnimation on the same object. When the
 * animation starts, HandleStarted sets the clock to zero, works out both ends of the way and puts
 * the object at the start. OnUpdate then moves it between the two authored times, in unscaled
 * seconds, until the animation stops or its length has passed.
 */
using MAVRO.Base.Clocks;
using MAVRO.Base.Logging;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;

namespace MAVRO.UI.Widgets;

/// <summary>Flies an element from a point of the window to a rectangle while its animation plays: a reward to its counter.</summary>
public sealed class UIAnimationPositioner : Component
{
    [Authored] private float _moveStartTime, _moveEndTime;
    [Authored] private KeyCurve _xAnimation = KeyCurve.Linear, _yAnimation = KeyCurve.Linear;

    /// <summary>As fractions of the camera's picture.</summary>
    [Authored] private float _startScreenX = 0.5f, _startScreenY = 0.5f;
    [Authored] private Rect _endRect;
    [Authored] private Camera _camera;
    [Authored] private bool _debug;

    private UIAnimation? _uiAnimation;
    private float _animationLength, _elapsedTime;
    private bool _animating, _moving;
    private Vector3 _startPosition, _endPosition;

    protected override void OnStarted()
    {
        (_uiAnimation, _animating, _endPosition) = (SceneObject.Get<UIAnimation>(), false, _endRect.Position);
        if (_uiAnimation != null)
        {
            _uiAnimation.OnPlayStarted += HandleStarted;
            _uiAnimation.OnPlayStopped += HandleStopped;
        }
        if (_debug) EngineLog.Info($"UIAnimationPositioner: Endposition: {_endPosition}");
    }

    protected override void OnUpdate()
    {
        if (!_animating) return;
        _elapsedTime += VantorTime.unscaledDeltaTime;
        if (_moving)
        {
            // With a start of 0.5 and an end of 1.5, an elapsed time of 1 gives 0.5. An empty
            // window counts as done, which avoids a division by zero.
            var part = _moveEndTime > _moveStartTime ? (_elapsedTime - _moveStartTime) / (_moveEndTime - _moveStartTime) : 1;
            // The last step comes just after the end time, where part is above 1, and clamping
            // lets it land on the target. It also cuts off curves that overshoot.
            var (x, y) = (Math.Clamp(_xAnimation.At(part), 0, 1), Math.Clamp(_yAnimation.At(part), 0, 1));
            Transform.Position = new(float.Lerp(_startPosition.X, _endPosition.X, x), float.Lerp(_startPosition.Y, _endPosition.Y, y), Transform.Position.Z);
        }
        // Decided after the step, so that the first frame past the end time still moves the object
        // all the way. If the clip is over before that, the flight is cut short.
        _moving = (_moving || _elapsedTime > _moveStartTime) && _elapsedTime <= _moveEndTime;
        _animating = _elapsedTime <= _animationLength;
    }

    private void HandleStarted()
    {
        // Play sets its state before it raises the event, so this is the length of the clip now
        // starting.
        _animationLength = _uiAnimation!.GetAnimationLength();
        _elapsedTime = 0;
        _animating = true;
        // Read anew for each flight, since the rectangle may have moved.
        _endPosition = _endRect.Position;
        var pixels = _camera.PixelRect;
        // Fractions of 0.5 and 0.5 give the middle of the picture. The depth comes from the
        // parent, so the object must have one.
        _startPosition = _camera.FromScreen(new(_startScreenX * pixels.Z, _startScreenY * pixels.W, 0)) with { Z = SceneObject.Parent!.Transform.Position.Z };
        if (_debug) EngineLog.Info($"Animation triggered: Start position {_startPosition}");
        Transform.Position = _startPosition;
    }

    private void HandleStopped() => _animating = false;
}
