using System.Numerics;

namespace MAVRO.Engine.Input;

/// <summary>Turns a stick into the four arrow keys. One is down at a time, so that a slanted push is no accident.</summary>
public sealed class StickKeys(InputEvents events)
{
    /// <summary>A stick has to come back further than it went, or its trembling would hit the key again.</summary>
    private const float Pressed = 0.6f, Released = 0.4f;

    private Key _down;

    /// <param name="stick">From -1 to 1, x right, y up.</param>
    public void Move(Vector2 stick)
    {
        var isAcross = Math.Abs(stick.X) > Math.Abs(stick.Y);
        var far = isAcross ? stick.X : stick.Y;
        var key = isAcross ? far > 0 ? Key.Right : Key.Left : far > 0 ? Key.Up : Key.Down;
        if (Math.Abs(far) < (key == _down ? Released : Pressed)) key = Key.Unknown;
        if (key == Key.Unknown && _down != Key.Unknown && stick.Length() > Released) return; // between two directions
        if (key == _down) return;
        if (_down != Key.Unknown) events.Send(new KeyEvent(_down, IsDown: false, IsByPad: true));
        if (key != Key.Unknown) events.Send(new KeyEvent(key, IsDown: true, IsByPad: true));
        _down = key;
    }
}
