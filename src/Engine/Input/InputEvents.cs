using System.Numerics;

namespace MAVRO.Engine.Input;

/// <summary>What came in since the last frame, in order. The window fills it; a test or a scripted player can, too.</summary>
public sealed class InputEvents : StagePart
{
    private List<PointerEvent> _pointers = [], _nextPointers = [];
    private List<KeyEvent> _keys = [], _nextKeys = [];
    private string _nextText = "";
    private Vector2 _nextScroll;
    private bool _hasChanged;

    public IReadOnlyList<PointerEvent> Pointers => _pointers;
    public IReadOnlyList<KeyEvent> Keys => _keys;

    /// <summary>Typed into a text field that asked for it.</summary>
    public string Text { get; private set; } = "";

    /// <summary>What the player's last gesture was made with. A finger is a pointer, too.</summary>
    public InputDevice Device { get; private set; }

    /// <summary>What is written on the gamepad's button that stands for space.</summary>
    public string PadButton { get; private set; } = "A";

    /// <summary>The gamepad that the player had in hand has gone, and nothing has taken its place yet.</summary>
    public bool HasLostPad { get; private set; }

    /// <summary>The name of a gamepad whose buttons nobody knows, if there is one.</summary>
    public string? StrangePad
    {
        get;
        internal set => (field, _hasChanged) = (value, true);
    }

    /// <summary>What is written on the key, or on the gamepad's button that stands for it. Nothing for a player without either in hand.</summary>
    public string? NameOf(Key key) => Device switch
    {
        InputDevice.Pointer => null,
        InputDevice.Keyboard => LetterOn?.Invoke(key) ?? key.ToString(),
        _ => key switch { Key.Q => "L", Key.E => "R", _ => PadButton }
    };

    /// <summary>Keys are known by their place. The window says what is printed there: an A on French keyboards, where others have a Q.</summary>
    internal Func<Key, string?>? LetterOn { get; set; }

    /// <summary>What the player has in hand is another, or called otherwise.</summary>
    public ListenerList<Action> OnDeviceChanged { get; } = new();

    /// <summary>Set by a text field while it wants letters.</summary>
    public bool IsTyping { get; set; }

    /// <summary>Set by the game while a pointer that nobody moves is only in the way.</summary>
    public bool HidesRestingMouse { get; set; }

    /// <summary>The mouse wheel, in notches.</summary>
    public Vector2 Scroll { get; private set; }

    public void Send(PointerEvent pointer) => _nextPointers.Add(pointer);
    public void Send(KeyEvent key) => _nextKeys.Add(key);
    public void SendText(string typed) => _nextText += typed;
    public void SendScroll(Vector2 notches) => _nextScroll += notches;

    /// <summary>Hides the keys of this frame from whoever looks later: they were meant for something above.</summary>
    public void UseUpKeys()
    {
        _keys.Clear();
        Text = "";
    }

    /// <param name="button">What is written on the one that stands for space.</param>
    internal void TakePad(string button) => (PadButton, HasLostPad, _hasChanged) = (button, false, true);

    internal void LosePad() => (HasLostPad, _hasChanged) = (Device == InputDevice.Gamepad, true);

    protected internal override void Attach(Stage stage) => stage.Join(FrameStep.Input, Take);

    private void Take()
    {
        (_pointers, _nextPointers) = (_nextPointers, _pointers);
        (_keys, _nextKeys) = (_nextKeys, _keys);
        _nextPointers.Clear();
        _nextKeys.Clear();
        (Text, _nextText) = (_nextText, "");
        (Scroll, _nextScroll) = (_nextScroll, default);
        var hand = _keys.FindLast(static key => key.IsDown) is { IsDown: true } key ? key.IsByPad ? InputDevice.Gamepad : InputDevice.Keyboard
            : _pointers.Exists(static pointer => pointer is { Phase: PointerPhase.Down, IsByKeys: false }) ? InputDevice.Pointer : Device;
        if (hand != Device) (Device, HasLostPad, _hasChanged) = (hand, false, true);
        if (!_hasChanged) return;
        _hasChanged = false;
        OnDeviceChanged.Raise();
    }
}
