using MAVRO.Engine.Input;
using SDL;
using static SDL.SDL3;

namespace MAVRO.Engine.Window;

/// <summary>Turns gamepads into keys: cross and left stick are the arrows, the lower button is space, start is Enter, the others lead back. Each counts for itself.</summary>
internal sealed unsafe class Gamepads : IDisposable
{
    private readonly InputEvents _events;
    private readonly Dictionary<SDL_JoystickID, PadKeys> _pads = [];
    private readonly bool _isThere;

    /// <summary>The one that the player used last.</summary>
    private SDL_JoystickID _inHand;

    /// <summary>One whose buttons nobody knows.</summary>
    private SDL_JoystickID _strange;

    public Gamepads(InputEvents events)
    {
        _events = events;
        lock (Device.Gate) _isThere = SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD); // without it the game has one way less to be played
    }

    public void Take(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_JOYSTICK_ADDED when IsStrange(e.jdevice.which):
                (_strange, _events.StrangePad) = (e.jdevice.which, SDL_GetJoystickNameForID(e.jdevice.which));
                break;
            case SDL_EventType.SDL_EVENT_JOYSTICK_REMOVED when e.jdevice.which == _strange: _events.StrangePad = null; break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_ADDED:
                SDL_OpenGamepad(e.gdevice.which);
                _pads[e.gdevice.which] = new(_events);
                if (_inHand == 0 || _events.HasLostPad) Hold(e.gdevice.which);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_REMOVED when _pads.Remove(e.gdevice.which, out var lost):
                SDL_CloseGamepad(SDL_GetGamepadFromID(e.gdevice.which));
                lost.LetGo();
                if (_inHand != e.gdevice.which) break;
                _inHand = 0;
                _events.LosePad();
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_DOWN or SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_UP when _pads.TryGetValue(e.gbutton.which, out var pad):
                if (KeyOf(e.gbutton.Button) is not (var key and not Key.Unknown)) break;
                Hold(e.gbutton.which);
                pad.Press(key, e.gbutton.down);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_AXIS_MOTION
                when e.gaxis.Axis is SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTX or SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTY && _pads.TryGetValue(e.gaxis.which, out var pushed):
                var (far, push) = (e.gaxis.value / 32767f, pushed.Push);
                var moved = e.gaxis.Axis is SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTX ? push with { X = far } : push with { Y = -far };
                if (pushed.MoveStick(moved)) Hold(e.gaxis.which);
                break;
        }
    }

    /// <summary>What is held down goes on.</summary>
    public void Pass(float seconds)
    {
        foreach (var pad in _pads.Values) pad.Pass(seconds);
    }

    public void Dispose()
    {
        if (!_isThere) return;
        lock (Device.Gate) SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD);
    }

    private void Hold(SDL_JoystickID pad)
    {
        if (_inHand == pad) return;
        _inHand = pad;
        _events.TakePad(NameOf(SDL_GetGamepadButtonLabel(SDL_GetGamepadFromID(pad), SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH)));
    }

    /// <summary>It seems to be a gamepad, but nobody has told what its buttons are.</summary>
    private static bool IsStrange(SDL_JoystickID pad) =>
        !SDL_IsGamepad(pad) && SDL_GetJoystickTypeForID(pad) is SDL_JoystickType.SDL_JOYSTICK_TYPE_UNKNOWN or SDL_JoystickType.SDL_JOYSTICK_TYPE_GAMEPAD;

    /// <summary>The lower button has another name on every make.</summary>
    private static string NameOf(SDL_GamepadButtonLabel label) => label switch
    {
        SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_B => "B",
        SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_CROSS => "×",
        _ => "A"
    };

    private static Key KeyOf(SDL_GamepadButton button) => button switch
    {
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_LEFT => Key.Left,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_RIGHT => Key.Right,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_UP => Key.Up,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_DOWN => Key.Down,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH => Key.Space,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_EAST or SDL_GamepadButton.SDL_GAMEPAD_BUTTON_BACK => Key.Back,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_START => Key.Enter,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_LEFT_SHOULDER => Key.Q,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_RIGHT_SHOULDER => Key.E,
        _ => Key.Unknown,
    };
}
