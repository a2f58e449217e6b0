using MAVRO.Base.Clocks;
using MAVRO.Base.Singletons;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Input;
using MAVRO.Engine.UI.Pointers;

namespace MAVRO.Runner.Input;

public delegate void SendTapDelegate();
public delegate void SendDoubleTapDelegate();

/// <summary>Turns the first finger, the mouse and the arrow keys into gestures.</summary>
[Order(-900)]
public sealed class MavroInput : SingletonComponent<MavroInput>
{
    [Authored] private InputInfo _swipeInfo = new();
    private GestureInputType? _exclusiveInput;
    private Camera? _camera;
    private Swipe? _currentSwipe;
    private float _lastTapTime;
    private bool _wasDoubleTapped, _isTouchOverUI;

    public event Action<GestureInputType>? OnGestureInput;
    public event Action? OnExclusiveInputChanged;
    public event SendTapDelegate? OnSingleTap;
    public event SendTapDelegate? OnDelayedSingleTap;
    public event SendDoubleTapDelegate? OnDoubleTap;

    public bool InputEnabled { get; set; } = true;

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
            if (events.Keys[i] is { IsDown: true, IsRepeat: false } key) Read(key.Key);
    }

    private void Read(Key key)
    {
        var gesture = key switch
        {
            Key.Up or Key.W => GestureInputType.Up,
            Key.Down or Key.S => GestureInputType.Down,
            Key.Left or Key.A => GestureInputType.Left,
            Key.Right or Key.D => GestureInputType.Right,
            Key.Space => GestureInputType.DoubleTap,
            _ => GestureInputType.None,
        };
        if (gesture == GestureInputType.DoubleTap) SendDoubleTap();
        else if (gesture != GestureInputType.None) CheckSwipeDir(gesture);
    }

    /// <summary>A swipe counts as soon as it is long enough, and once for each touch.</summary>
    private void Read(in PointerEvent touch)
    {
        if (touch.Phase == PointerPhase.Down)
        {
            if (_currentSwipe != null) return; // another finger
            _currentSwipe = new(touch.Id, touch.Position);
            _isTouchOverUI = IsOverUI(touch.Id);
            return;
        }
        if (_currentSwipe is not { } swipe || swipe.Id != touch.Id) return;
        var direction = swipe.IsDone ? GestureInputType.None : AnalyzeSwipe(swipe.Start, touch.Position);
        if (direction != GestureInputType.None)
        {
            _currentSwipe = swipe with { IsDone = true };
            CheckSwipeDir(direction);
        }
        else if (touch.Phase == PointerPhase.Move) _isTouchOverUI = IsOverUI(touch.Id);
        else if (touch.Phase == PointerPhase.Up && !swipe.IsDone && !_isTouchOverUI) HandleTap();
        if (touch.Phase != PointerPhase.Move) _currentSwipe = null;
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

    private void HandleTap()
    {
        var now = VantorTime.realtimeSinceStartup;
        if (CheckInput(GestureInputType.SingleTap))
        {
            OnSingleTap?.Invoke();
            OnGestureInput.Raise(GestureInputType.SingleTap);
        }
        if (now < _lastTapTime + _swipeInfo.doubleTapDuration)
        {
            if (!_wasDoubleTapped) SendDoubleTap();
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

    private readonly record struct Swipe(int Id, Vector2 Start, bool IsDone = false);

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
