using MAVRO.Engine.Input;

namespace MAVRO.Pilot;

internal static class KeyPress
{
    /// <summary>Down and up again within one frame.</summary>
    public static void Press(this InputEvents input, Key key)
    {
        input.Send(new KeyEvent(key, IsDown: true));
        input.Send(new KeyEvent(key, IsDown: false));
    }
}
