using System.Numerics;

namespace MAVRO.Engine.Input;

/// <summary>Turns a stick into the four arrow keys. One is down at a time, so that a slanted push is no accident.</summary>
public struct StickKeys
{
    /// <summary>A stick has to come back further than it went, or its trembling would hit the key again. Worn ones rest at up to 0.45.</summary>
    private const float Pressed = 0.65f, Released = 0.5f;

    /// <summary>So much further has a stick to lean to the other side of a corner.</summary>
    private const float Corner = 0.1f;

    /// <summary>The arrow that is down, or none.</summary>
    public Key Down { get; private set; }

    /// <param name="stick">From -1 to 1, x right, y up.</param>
    public void Move(Vector2 stick)
    {
        var (x, y) = (Math.Abs(stick.X), Math.Abs(stick.Y));
        var isAcross = x - y > Down switch { Key.Unknown => 0, Key.Left or Key.Right => -Corner, _ => Corner };
        var far = isAcross ? stick.X : stick.Y;
        var key = isAcross ? far > 0 ? Key.Right : Key.Left : far > 0 ? Key.Up : Key.Down;
        if (Math.Abs(far) < (key == Down ? Released : Pressed)) key = Key.Unknown;
        if (key == Key.Unknown && Math.Max(x, y) > Released) return; // between two directions
        Down = key;
    }
}
