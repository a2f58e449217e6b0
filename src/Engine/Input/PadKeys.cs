using System.Numerics;

namespace MAVRO.Engine.Input;

/// <summary>What one gamepad does, as keys. An arrow that stays down repeats, as on a keyboard.</summary>
public sealed class PadKeys(InputEvents events)
{
    /// <summary>Seconds.</summary>
    private const float FirstRepeat = 0.4f, NextRepeat = 0.04f;

    private readonly List<Key> _down = [];
    private StickKeys _stick;
    private float _untilRepeat;

    /// <summary>How far the stick leans, from -1 to 1, x right, y up.</summary>
    public Vector2 Push { get; private set; }

    public void Press(Key key, bool isDown)
    {
        if (isDown) _down.Add(key);
        else _down.Remove(key);
        events.Send(new KeyEvent(key, isDown, IsByPad: true));
        _untilRepeat = FirstRepeat;
    }

    /// <returns>Whether that was meant: a stick trembles at rest, too.</returns>
    public bool MoveStick(Vector2 push)
    {
        Push = push;
        var before = _stick.Down;
        _stick.Move(push);
        if (_stick.Down == before) return false;
        if (before != Key.Unknown) Press(before, isDown: false);
        if (_stick.Down != Key.Unknown) Press(_stick.Down, isDown: true);
        return true;
    }

    public void Pass(float seconds)
    {
        if (_down is not [.., var last and (Key.Left or Key.Right or Key.Up or Key.Down)] || (_untilRepeat -= seconds) > 0) return;
        _untilRepeat = Math.Max(_untilRepeat + NextRepeat, 0);
        events.Send(new KeyEvent(last, IsDown: true, IsRepeat: true, IsByPad: true));
    }

    /// <summary>It has gone: nobody would let go of what it held.</summary>
    public void LetGo()
    {
        foreach (var key in _down) events.Send(new KeyEvent(key, IsDown: false, IsByPad: true));
        _down.Clear();
    }
}
