using MAVRO.Base.Clocks;
using MAVRO.Base.Singletons;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Input;
using MAVRO.Engine.UI.Pointers;

namespace MAVRO.Runner.Input;

public delegate void SendTapDelegate();
public delegate void SendDoubleTapDelegate();

/// <summary>Turns fingers, the mouse and the arrow keys into gestures. Each finger counts for itself: one may rest while the other hand swipes.</summary>
[Order(-900)]
public sealed class MavroInput : SingletonComponent<MavroInput>
{
    /// <summary>In seconds. Until then a finger may still be at a button that led back into the run, on the screen or on a gamepad: it asks for no board.</summary>
    private const float LastPressOfAButton = 0.5f;

    [Authored] private InputInfo _swipeInfo = new();
    private readonly List<Touch> _touches = [];
    private GestureInputType? _exclusiveInput;
    private Camera? _camera;
    private float _lastTapTime, _lastButtonTime = float.NegativeInfinity;
    private bool _wasDoubleTapped;

    public event Action<GestureInputType>? OnGestureInput;
    public event Action? OnExclusiveInputChanged;
    public event SendTapDelegate? OnSingleTap;
    public event SendTapDelegate? OnDelayedSingleTap;
    public event SendDoubleTapDelegate? OnDoubleTap;

    public bool InputEnabled { get; set; } = true;

    private bool IsStillAtButton => VantorTime.realtimeSinceStartup - _lastButtonTime < LastPressOfAButton;

    /// <summary>While set, no other gesture gets through.</summary>
    public GestureInputType? ExclusiveInput
    {
        get => _exclusiveInput;
        set
        {
            _exclusiveInput = value;
            OnExclusiveInputChanged.Raise();
        }
    }

    /// <summary>What a swipe is measured before: its length is one in the world, so that it feels the same on every screen.</summary>
    public void InitializeCamera(Camera camera) => _camera = camera;

    public bool CheckInput(GestureInputType gesture) => _exclusiveInput == null || _exclusiveInput == gesture;

    protected override void OnUpdate()
    {
        if (!InputEnabled) return;
        var events = Stage.Current.Part<InputEvents>();
        for (var i = 0; i < events.Pointers.Count; i++) Read(events.Pointers[i]);
        for (var i = 0; i < events.Keys.Count && !events.IsTyping; i++)
            if (events.Keys[i] is { IsDown: true, IsRepeat: false } key) Read(key);
    }

    private void Read(in KeyEvent key)
    {
        var gesture = key.Key switch
        {
            Key.Up or Key.W => GestureInputType.Up,
            Key.Down or Key.S => GestureInputType.Down,
            Key.Left or Key.A => GestureInputType.Left,
            Key.Right or Key.D => GestureInputType.Right,
            Key.Space => GestureInputType.DoubleTap,
            _ => GestureInputType.None,
        };
        if (gesture == GestureInputType.DoubleTap && key.IsByPad && IsStillAtButton) return;
        if (gesture == GestureInputType.DoubleTap) SendDoubleTap();
        else if (gesture != GestureInputType.None) CheckSwipeDir(gesture);
    }

    /// <summary>A swipe counts as soon as it is long enough, and once for each touch.</summary>
    private void Read(in PointerEvent pointer)
    {
        var now = VantorTime.realtimeSinceStartup;
        var index = FindTouch(pointer.Id);
        if (pointer.Phase == PointerPhase.Down)
        {
            var begun = new Touch(pointer.Id, pointer.Position, now, IsOverUI(pointer.Id));
            if (index < 0) _touches.Add(begun);
            else _touches[index] = begun;
            return;
        }
        if (index < 0) return;
        var touch = _touches[index];
        var direction = touch.IsDone ? GestureInputType.None : AnalyzeSwipe(touch.Start, pointer.Position);
        if (pointer.Phase == PointerPhase.Move)
            _touches[index] = touch with { IsDone = touch.IsDone || direction != GestureInputType.None, IsOverUI = IsOverUI(pointer.Id) };
        else _touches.RemoveAt(index);
        if (direction != GestureInputType.None) CheckSwipeDir(direction);
        if (direction != GestureInputType.None || touch.IsDone || pointer.Phase != PointerPhase.Up) return;
        if (touch.IsOverUI) _lastButtonTime = now;
        else HandleTap(isShort: now - touch.Since < _swipeInfo.doubleTapDuration);
    }

    private int FindTouch(int id)
    {
        for (var i = 0; i < _touches.Count; i++)
            if (_touches[i].Id == id) return i;
        return -1;
    }

    private static bool IsOverUI(int id) => Stage.Current.Part<PointerList>().IsOverUI(id);

    private GestureInputType AnalyzeSwipe(Vector2 start, Vector2 end)
    {
        if (!_camera.IsAlive()) return GestureInputType.None;
        var way = _camera.FromScreen(new(end, 2)) - _camera.FromScreen(new(start, 2));
        if (way.LengthSquared() < _swipeInfo.distanceMin * _swipeInfo.distanceMin) return GestureInputType.None;
        var (x, y) = (end.X - start.X, end.Y - start.Y);
        if (MathF.Abs(x) > MathF.Abs(y)) return x < 0 ? GestureInputType.Left : GestureInputType.Right;
        return y > 0 ? GestureInputType.Up : GestureInputType.Down;
    }

    private void CheckSwipeDir(GestureInputType direction)
    {
        if (CheckInput(direction)) OnGestureInput.Raise(direction);
    }

    /// <param name="isShort">A finger that has rested ends no double tap of another.</param>
    private void HandleTap(bool isShort)
    {
        var now = VantorTime.realtimeSinceStartup;
        if (CheckInput(GestureInputType.SingleTap))
        {
            OnSingleTap?.Invoke();
            OnGestureInput.Raise(GestureInputType.SingleTap);
        }
        if (isShort && now < _lastTapTime + _swipeInfo.doubleTapDuration)
        {
            if (!_wasDoubleTapped && !IsStillAtButton) SendDoubleTap();
            _wasDoubleTapped = !_wasDoubleTapped;
        }
        else
        {
            _wasDoubleTapped = false;
            if (CheckInput(GestureInputType.DelayedSingleTap))
            {
                OnDelayedSingleTap?.Invoke();
                OnGestureInput.Raise(GestureInputType.DelayedSingleTap);
            }
        }
        _lastTapTime = now;
    }

    private void SendDoubleTap()
    {
        if (!CheckInput(GestureInputType.DoubleTap)) return;
        OnDoubleTap?.Invoke();
        OnGestureInput.Raise(GestureInputType.DoubleTap);
    }

    private readonly record struct Touch(int Id, Vector2 Start, float Since, bool IsOverUI, bool IsDone = false);

    /// <summary>How gestures are told apart.</summary>
    [Authored]
    private sealed class InputInfo
    {
        /// <summary>On a plane 2 units before the camera.</summary>
        public float distanceMin = 0.1f;

        /// <summary>Seconds between two taps.</summary>
        public float doubleTapDuration = 0.3f;
    }
}
