using System.Numerics;

namespace MAVRO.Engine.Input;

/// <summary>What came in since the last frame, in order. The window fills it; a test or a scripted player can, too.</summary>
public sealed class InputEvents : StagePart
{
    private List<PointerEvent> _pointers = [], _nextPointers = [];
    private List<KeyEvent> _keys = [], _nextKeys = [];
    private string _nextText = "";
    private Vector2 _nextScroll;

    public IReadOnlyList<PointerEvent> Pointers => _pointers;
    public IReadOnlyList<KeyEvent> Keys => _keys;

    /// <summary>Typed into a text field that asked for it.</summary>
    public string Text { get; private set; } = "";

    /// <summary>Whether the player's last gesture was a key or a button of a gamepad, not a finger or the mouse.</summary>
    public bool IsByKeys { get; private set; }

    /// <summary>Set by a text field while it wants letters.</summary>
    public bool IsTyping { get; set; }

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

    protected internal override void Attach(Stage stage) => stage.Join(FrameStep.Input, Take);

    private void Take()
    {
        (_pointers, _nextPointers) = (_nextPointers, _pointers);
        (_keys, _nextKeys) = (_nextKeys, _keys);
        _nextPointers.Clear();
        _nextKeys.Clear();
        if (_keys.Count > 0) IsByKeys = true;
        else if (_pointers.Exists(static pointer => pointer is { Phase: PointerPhase.Down, IsByKeys: false })) IsByKeys = false;
        (Text, _nextText) = (_nextText, "");
        (Scroll, _nextScroll) = (_nextScroll, default);
    }
}
