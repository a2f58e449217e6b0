namespace MAVRO.Engine.Input;

/// <summary>The keys that the game knows. Back is Escape, and the button of that name elsewhere.</summary>
public enum Key { Unknown, Left, Right, Up, Down, A, D, F, S, W, Space, Enter, Back, Tab, Backspace, Delete, Home, End, F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12, Zero, LeftControl, Q, E }
