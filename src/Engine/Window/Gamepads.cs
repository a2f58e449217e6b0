using System.Numerics;
using MAVRO.Engine.Input;
using SDL;
using static SDL.SDL3;

namespace MAVRO.Engine.Window;

/// <summary>Turns gamepads into keys: cross and left stick are the arrows, the lower button is space, start is Enter, the others lead back.</summary>
internal sealed unsafe class Gamepads : IDisposable
{
    private readonly InputEvents _events;
    private readonly StickKeys _stick;
    private readonly bool _isThere;
    private Vector2 _push;

    public Gamepads(InputEvents events)
    {
        (_events, _stick) = (events, new(events));
        lock (Device.Gate) _isThere = SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD); // without it the game has one way less to be played
    }

    public void Take(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_GAMEPAD_ADDED: SDL_OpenGamepad(e.gdevice.which); break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_REMOVED:
                SDL_CloseGamepad(SDL_GetGamepadFromID(e.gdevice.which));
                _stick.Move(_push = default);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_DOWN or SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_UP:
                if (KeyOf(e.gbutton.Button) is not (var key and not Key.Unknown)) break;
                _events.PadButton = NameOf(SDL_GetGamepadButtonLabel(SDL_GetGamepadFromID(e.gbutton.which), SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH));
                _events.Send(new KeyEvent(key, e.gbutton.down, IsByPad: true));
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_AXIS_MOTION when e.gaxis.Axis is SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTX:
                _stick.Move(_push = _push with { X = e.gaxis.value / 32767f });
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_AXIS_MOTION when e.gaxis.Axis is SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTY:
                _stick.Move(_push = _push with { Y = e.gaxis.value / -32767f });
                break;
        }
    }

    public void Dispose()
    {
        if (!_isThere) return;
        lock (Device.Gate) SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD);
    }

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
