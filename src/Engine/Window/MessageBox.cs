using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace MAVRO.Engine.Window;

/// <summary>A few words in a window of the system, for when there is none of the game.</summary>
public static unsafe class MessageBox
{
    /// <summary>Until it was read. A line for each sentence: some systems break none.</summary>
    public static void Show(string title, string text)
    {
        if (OperatingSystem.IsLinux() && !NativeLibrary.TryLoad("libXrandr.so.2", out _)) return; // no desktop is without it, and the window library would crash
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text.Replace(". ", ".\n"), null);
    }
}
