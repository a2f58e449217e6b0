/*
 * Keeps one number in step between a slider and two arrow buttons. OnCreated takes over the
 * slider's value and subscribes to all three. Pressing an arrow stores its direction and the time;
 * OnUpdate then repeats steps while it is held, and EndPress makes the single step of a short tap.
 * Steps and slider movements raise OnValueChanged, while setting Value from code does not raise it
 * by itself.
 */
using MAVRO.Base.Clocks;
using MAVRO.Engine.UI.Controls;

namespace MAVRO.UI.Controls;

/// <summary>A slider between two arrows. A tap on an arrow is one step; held, it steps faster and faster.</summary>
public sealed class MAVROSlider : Component
{
    public event Action<float>? OnValueChanged;

    [Authored] private MAVROButton _leftArrow, _rightArrow;
    [Authored] private Slider _slider;
    [Authored] private float _step = 1;
    [Authored] private bool _enabledAutoIncrement = true;
    [Authored] private float _autoIncrementDelay = 0.8f, _autoIncrementStartInterval = 0.3f, _autoIncrementEndIntervel = 0.1f, _autoIncrementSpeed = 0.3f;

    private float _value, _t, _pressStartTime, _nextIncrementTime;
    private bool _isPressed, _isIncrease;

    public float Value
    {
        get => _value;
        // The field is assigned before the slider, so if the slider reports this change back,
        // HandleSliderMoved finds an equal value and stays silent. Clamping uses the slider's
        // current bounds, so set those first.
        set => _slider.Value = _value = Clamp(value);
    }

    public void SetMaxMin(float minimum, float maximum) => (_slider.Max, _slider.Min) = (maximum, minimum);

    public void SetMaxMin(float minimum, float maximum, float value)
    {
        SetMaxMin(minimum, maximum);
        _slider.Value = value;
    }

    /// <summary>Begins to hold an arrow, in the direction of the last one.</summary>
    [Authored]
    public void OnPressStarted()
    {
        (_t, _isPressed, _nextIncrementTime) = (0, true, 0);
        _pressStartTime = VantorTime.unscaledTime;
    }

    /// <summary>One step in the direction of the last arrow.</summary>
    [Authored]
    public void OnArrowClicked()
    {
        Value = _value + (_isIncrease ? _step : -_step);
        OnValueChanged.Raise(_value);
    }

    protected override void OnCreated()
    {
        _value = _slider.Value;
        _leftArrow.OnPressedStarted += StartDown;
        _rightArrow.OnPressedStarted += StartUp;
        _leftArrow.OnPressedEnded += EndPress;
        _rightArrow.OnPressedEnded += EndPress;
        _slider.ValueChanged += HandleSliderMoved;
    }

    protected override void OnDisabled() => _isPressed = false; // nobody will say that it was let go

    protected override void OnUpdate()
    {
        var now = VantorTime.unscaledTime;
        if (!_isPressed || !_enabledAutoIncrement || now - _pressStartTime < _autoIncrementDelay) return;
        // At the bound in the held direction, repeating pauses and no more events are raised.
        if (_isIncrease ? _value >= _slider.Max : _value <= _slider.Min) return;
        // Runs once per hold. With the defaults, a press at 10.0 gets past the delay at 10.8 and
        // schedules its first repeated step for 11.1.
        if (_nextIncrementTime < _pressStartTime) _nextIncrementTime = now + _autoIncrementStartInterval;
        if (_t < 1) _t += _autoIncrementSpeed * VantorTime.unscaledDeltaTime;
        if (now < _nextIncrementTime) return;
        // The wait shrinks as _t grows: 0.3 s at 0, 0.2 s at 0.5 and 0.1 s from 1 on. At a speed
        // of 0.3 that takes about 3.3 s. _t can end slightly above 1, hence the clamp.
        _nextIncrementTime += float.Lerp(_autoIncrementStartInterval, _autoIncrementEndIntervel, Math.Clamp(_t, 0, 1));
        OnArrowClicked();
    }

    private float Clamp(float value) => Math.Max(Math.Min(value, _slider.Max), _slider.Min);

    private void StartDown() => Start(isIncrease: false);
    private void StartUp() => Start(isIncrease: true);

    private void Start(bool isIncrease)
    {
        _isIncrease = isIncrease;
        OnPressStarted();
    }

    private void EndPress()
    {
        // OnDisabled may already have ended the press; a late release must not make a step then.
        if (!_isPressed) return;
        _isPressed = false;
        // A release before the delay is a tap and makes its one step here. After the delay
        // OnUpdate does the stepping, so the release adds none. Without auto increment, the
        // release is what steps, however long the hold was.
        if (!_enabledAutoIncrement || VantorTime.unscaledTime - _pressStartTime < _autoIncrementDelay) OnArrowClicked();
    }

    private void HandleSliderMoved(float value)
    {
        if (value == _value) return; // pushed from here
        _value = value;
        OnValueChanged.Raise(value);
    }
}
