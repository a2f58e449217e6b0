/*
 * Attaches a virtual SDL joystick that counts as a gamepad and sets its buttons by Key. Hold only
 * changes the state of a button, so whoever presses one must also let it go. SDL's joysticks have
 * to be ready before a Pad is made, and Dispose unplugs it while the game runs.
 */
using MAVRO.Engine.Input;
using SDL;
using static SDL.SDL3;

namespace MAVRO.Playthrough;

/// <summary>A gamepad that only this program has: the game can't tell it from a real one.</summary>
internal sealed unsafe class Pad : IDisposable
{
    private readonly SDL_Joystick* _stick;

    public Pad()
    {
        fixed (byte* name = "Pad\0"u8)
        {
            // SDL tells the layout of this struct by its size, which goes into version. The name
            // ends in a zero because SDL reads a C string.
            var make = new SDL_VirtualJoystickDesc
            {
                version = (uint)sizeof(SDL_VirtualJoystickDesc),
                type = (ushort)SDL_JoystickType.SDL_JOYSTICK_TYPE_GAMEPAD,
                naxes = 6,
                nbuttons = 15,
                name = name,
            };
            _stick = SDL_OpenJoystick(SDL_AttachVirtualJoystick(&make));
        }
        // A failed attach gives the id 0, which can't be opened, so this one check covers both
        // calls.
        if (_stick == null) throw new InvalidOperationException($"There is no gamepad: {SDL_GetError()}");
    }

    public void Hold(Key key, bool isDown) => SDL_SetJoystickVirtualButton(_stick, (int)ButtonOf(key), isDown);

    public void Dispose()
    {
        // Asked before the stick is closed, because the pointer is of no use afterwards.
        var id = SDL_GetJoystickID(_stick);
        SDL_CloseJoystick(_stick);
        SDL_DetachVirtualJoystick(id);
    }

    private static SDL_GamepadButton ButtonOf(Key key) => key switch
    {
        Key.Left => SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_LEFT,
        Key.Right => SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_RIGHT,
        Key.Up => SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_UP,
        Key.Down => SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_DOWN,
        Key.Back => SDL_GamepadButton.SDL_GAMEPAD_BUTTON_EAST,
        _ => SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH
    };
}
