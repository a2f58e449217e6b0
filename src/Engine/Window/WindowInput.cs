using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using MAVRO.Engine.Input;
using SDL;
using static SDL.SDL3;

namespace MAVRO.Engine.Window;

/// <summary>Turns what the system reports into pointers and keys, with pixels from the bottom left.</summary>
internal sealed unsafe class WindowInput(InputEvents events, Device device)
{
    /// <summary>Seconds after which a mouse that nobody moves is out of the way.</summary>
    private const double MouseRest = 1;

    /// <summary>Pixels by which a bumped desk may move the mouse while the player has keys or a gamepad in hand.</summary>
    private const float Tremble = 10;

    /// <summary>What is pressed together with them is meant for the system, or for the window.</summary>
    private const SDL_Keymod Commands = SDL_Keymod.SDL_KMOD_ALT | SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI;

    private readonly List<SDL_FingerID> _fingers = [];
    private readonly HashSet<Key> _down = [];
    private bool _isTyping, _isMouseHidden;
    private long _lastMove;
    private Vector2 _mouse;

    public void Take(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION when !IsFinger(e.motion.which):
                var place = Pixel(e.motion.x, e.motion.y);
                if (events.Device != InputDevice.Pointer && Vector2.Distance(place, _mouse) < Tremble) break;
                (_mouse, _lastMove) = (place, Stopwatch.GetTimestamp());
                events.Send(new PointerEvent(0, PointerPhase.Move, place, Seconds(e.motion.timestamp)));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when !IsFinger(e.button.which) && e.button.Button == SDLButton.SDL_BUTTON_LEFT:
                events.Send(new PointerEvent(0, e.button.down ? PointerPhase.Down : PointerPhase.Up, Pixel(e.button.x, e.button.y), Seconds(e.button.timestamp)));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                events.SendScroll(new(e.wheel.x, e.wheel.y));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN: Finger(e.tfinger, PointerPhase.Down); break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION: Finger(e.tfinger, PointerPhase.Move); break;
            case SDL_EventType.SDL_EVENT_FINGER_UP: Finger(e.tfinger, PointerPhase.Up); break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED: Finger(e.tfinger, PointerPhase.Cancel); break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP:
                if (KeyOf(e.key.scancode) is not (var key and not Key.Unknown)) break;
                if (e.key.down && (e.key.mod & Commands) != 0 && key != Key.LeftControl) break;
                var isNews = e.key.repeat ? _down.Contains(key) : e.key.down ? _down.Add(key) : _down.Remove(key);
                if (isNews) events.Send(new KeyEvent(key, e.key.down, e.key.repeat));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                events.SendText(Marshal.PtrToStringUTF8((nint)e.text.text) ?? "");
                break;
        }
    }

    /// <summary>Letters arrive only while a text field asks for them, so that an on-screen keyboard shows no sooner.</summary>
    public void FollowTyping()
    {
        if (events.IsTyping == _isTyping) return;
        _isTyping = events.IsTyping;
        if (_isTyping) SDL_StartTextInput(device.Handle);
        else SDL_StopTextInput(device.Handle);
    }

    /// <summary>In a run nobody needs a pointer that doesn't move.</summary>
    public void FollowMouse()
    {
        var isHidden = events.HidesRestingMouse && Stopwatch.GetElapsedTime(_lastMove).TotalSeconds > MouseRest;
        if (isHidden == _isMouseHidden) return;
        _isMouseHidden = isHidden;
        if (isHidden) SDL_HideCursor();
        else SDL_ShowCursor();
    }

    /// <summary>What is printed on the key, if it is a letter.</summary>
    public static string? LetterOn(Key key)
    {
        for (var code = SDL_Scancode.SDL_SCANCODE_A; code <= SDL_Scancode.SDL_SCANCODE_Z; code++)
            if (KeyOf(code) == key) return SDL_GetKeyName(SDL_GetKeyFromScancode(code, SDL_Keymod.SDL_KMOD_NONE, key_event: true)) is { Length: 1 } letter ? letter : null;
        return null;
    }

    /// <summary>F11, or what the system has for it.</summary>
    public static bool IsForFullscreen(in SDL_KeyboardEvent key) => key.down && !key.repeat && key.scancode switch
    {
        SDL_Scancode.SDL_SCANCODE_F11 => true,
        SDL_Scancode.SDL_SCANCODE_RETURN or SDL_Scancode.SDL_SCANCODE_KP_ENTER => (key.mod & SDL_Keymod.SDL_KMOD_ALT) != 0,
        SDL_Scancode.SDL_SCANCODE_F => OperatingSystem.IsMacOS() && (key.mod & SDL_Keymod.SDL_KMOD_CTRL) != 0 && (key.mod & SDL_Keymod.SDL_KMOD_GUI) != 0,
        _ => false
    };

    private void Finger(in SDL_TouchFingerEvent finger, PointerPhase phase)
    {
        var index = _fingers.IndexOf(finger.fingerID);
        if (index < 0)
        {
            if (phase != PointerPhase.Down) return;
            index = _fingers.IndexOf(0); // a place that an earlier finger left
            if (index < 0) _fingers.Add(0);
            if (index < 0) index = _fingers.Count - 1;
            _fingers[index] = finger.fingerID;
        }
        var (width, height) = device.Pixels;
        events.Send(new PointerEvent(index + 1, phase, new(finger.x * width, (1 - finger.y) * height), Seconds(finger.timestamp)));
        if (phase is PointerPhase.Up or PointerPhase.Cancel) _fingers[index] = 0;
    }

    private Vector2 Pixel(float x, float y)
    {
        var density = SDL_GetWindowPixelDensity(device.Handle);
        return new(x * density, device.Pixels.Height - y * density);
    }

    /// <summary>Touches come again as a mouse that nobody moved.</summary>
    private static bool IsFinger(SDL_MouseID mouse) => (uint)mouse == uint.MaxValue;

    private static double Seconds(ulong nanoseconds) => nanoseconds / 1e9;

    private static Key KeyOf(SDL_Scancode code) => code switch
    {
        SDL_Scancode.SDL_SCANCODE_LEFT => Key.Left,
        SDL_Scancode.SDL_SCANCODE_RIGHT => Key.Right,
        SDL_Scancode.SDL_SCANCODE_UP => Key.Up,
        SDL_Scancode.SDL_SCANCODE_DOWN => Key.Down,
        SDL_Scancode.SDL_SCANCODE_A => Key.A,
        SDL_Scancode.SDL_SCANCODE_D => Key.D,
        SDL_Scancode.SDL_SCANCODE_S => Key.S,
        SDL_Scancode.SDL_SCANCODE_W => Key.W,
        SDL_Scancode.SDL_SCANCODE_F => Key.F,
        SDL_Scancode.SDL_SCANCODE_Q => Key.Q,
        SDL_Scancode.SDL_SCANCODE_E => Key.E,
        SDL_Scancode.SDL_SCANCODE_0 => Key.Zero,
        SDL_Scancode.SDL_SCANCODE_SPACE => Key.Space,
        SDL_Scancode.SDL_SCANCODE_RETURN or SDL_Scancode.SDL_SCANCODE_KP_ENTER => Key.Enter,
        SDL_Scancode.SDL_SCANCODE_ESCAPE or SDL_Scancode.SDL_SCANCODE_AC_BACK => Key.Back,
        SDL_Scancode.SDL_SCANCODE_TAB => Key.Tab,
        SDL_Scancode.SDL_SCANCODE_LCTRL => Key.LeftControl,
        SDL_Scancode.SDL_SCANCODE_BACKSPACE => Key.Backspace,
        SDL_Scancode.SDL_SCANCODE_DELETE => Key.Delete,
        SDL_Scancode.SDL_SCANCODE_HOME => Key.Home,
        SDL_Scancode.SDL_SCANCODE_END => Key.End,
        >= SDL_Scancode.SDL_SCANCODE_F1 and <= SDL_Scancode.SDL_SCANCODE_F12 => Key.F1 + (code - SDL_Scancode.SDL_SCANCODE_F1),
        _ => Key.Unknown,
    };
}
