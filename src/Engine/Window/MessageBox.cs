using SDL;
using static SDL.SDL3;

namespace MAVRO.Engine.Window;

/// <summary>A few words in a window of the system, for when there is none of the game.</summary>
public static unsafe class MessageBox
{
    /// <summary>Until it was read. A line for each sentence: some systems break none.</summary>
    public static void Show(string title, string text) => SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text.Replace(". ", ".\n"), null);
}
