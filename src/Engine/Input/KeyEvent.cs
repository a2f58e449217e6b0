namespace MAVRO.Engine.Input;

/// <summary>What the player has in hand.</summary>
public enum InputDevice { Pointer, Keyboard, Gamepad }

/// <param name="IsByPad">A gamepad's button or stick stands for the key.</param>
public readonly record struct KeyEvent(Key Key, bool IsDown, bool IsRepeat = false, bool IsByPad = false);
