/*
 * Sends pointer and key events to an X display through libX11 and the XTest library, for one
 * window that is looked up by its title when the hand is made. Points are given in pixels of that
 * window, but events go to the display as a whole: keys reach whatever has the focus, so
 * TakeWindow has to come before Type. Xlib buffers requests, which is why the actions end in Do,
 * which flushes them.
 */
using System.Runtime.InteropServices;
using MAVRO.Engine.Input;

namespace MAVRO.Playthrough;

/// <summary>Moves the pointer and presses keys on the display, for whatever window lies there: the game can't tell it from a person.</summary>
internal sealed class Hand
{
    private const string X = "libX11.so.6", XTest = "libXtst.so.6";
    private const uint LeftButton = 1;
    /// <summary>
    /// Goes along as revertTo: the focus passes to the parent window once this one can't be viewed
    /// any more.
    /// </summary>
    private const int ToParent = 2;

    /// <summary>
    /// These are symbols, not key codes; Type asks the display which key carries them. A key that
    /// is missing here makes Type throw.
    /// </summary>
    private static readonly Dictionary<Key, uint> _symbols = new()
    {
        [Key.Left] = 0xff51,
        [Key.Up] = 0xff52,
        [Key.Right] = 0xff53,
        [Key.Down] = 0xff54,
        [Key.Back] = 0xff1b,
        [Key.Space] = 0x20,
        [Key.F1] = 0xffbe,
    };

    /// <summary>
    /// Runs before the body of the constructor, which checks the result. A null name stands for the
    /// display in the DISPLAY variable.
    /// </summary>
    private readonly nint _display = XOpenDisplay(0);
    private readonly nint _root, _window;

    /// <param name="title">Of the window that it works in.</param>
    public Hand(string title)
    {
        if (_display == 0) throw new InvalidOperationException("There is no display.");
        _root = XDefaultRootWindow(_display);
        // Looks once and doesn't wait, so the window must already be there under exactly this
        // title.
        _window = Find(_root, title);
        if (_window == 0) throw new InvalidOperationException($"No window is called '{title}'.");
    }

    public static string? TellMissing() => NativeLibrary.TryLoad(XTest, out _) ? null : $"This machine has no {XTest}, which moves the pointer.";

    /// <summary>As a click on its title bar does.</summary>
    public void TakeWindow() => Do(XSetInputFocus(_display, _window, ToParent, 0));

    /// <param name="place">Pixels from the top left of the window.</param>
    public void Point(Vector2 place)
    {
        // With the window's corner at (100, 50) on the display, the place (10, 20) becomes (110,
        // 70). Fractions of a pixel are cut off.
        XTranslateCoordinates(_display, _window, _root, (int)place.X, (int)place.Y, out var x, out var y, out _);
        Do(XTestFakeMotionEvent(_display, -1, x, y, 0));
    }

    public void Press() => Do(XTestFakeButtonEvent(_display, LeftButton, 1, 0));
    public void Release() => Do(XTestFakeButtonEvent(_display, LeftButton, 0, 0));

    public void Type(Key key)
    {
        var code = (uint)XKeysymToKeycode(_display, _symbols[key]);
        // Down and up leave with the same flush, so no key stays held if the caller does nothing
        // more.
        XTestFakeKeyEvent(_display, code, 1, 0);
        Do(XTestFakeKeyEvent(_display, code, 0, 0));
    }

    /// <summary>It lies below the frame that a window manager puts around it, if there is one.</summary>
    private nint Find(nint window, string title)
    {
        if (XFetchName(_display, window, out var name) != 0 && name != 0)
        {
            // Copied into a string first, because the memory belongs to Xlib and is freed before
            // any return.
            var text = Marshal.PtrToStringUTF8(name);
            XFree(name);
            if (text == title) return window;
        }
        if (XQueryTree(_display, window, out _, out _, out var children, out var count) == 0 || children == 0) return 0;
        var found = (nint)0;
        // Goes depth first and ends at the first match. The loop has no return inside, so the list
        // of children is freed either way.
        for (var i = 0; i < count && found == 0; i++) found = Find(Marshal.ReadIntPtr(children, i * nint.Size), title);
        XFree(children);
        return found;
    }

    /// <summary>
    /// The argument is evaluated first, so the request is in the buffer when the flush comes. Its
    /// status is not looked at.
    /// </summary>
    private void Do(int _) => XFlush(_display);

    [DllImport(X)] private static extern nint XOpenDisplay(nint name);
    [DllImport(X)] private static extern nint XDefaultRootWindow(nint display);
    [DllImport(X)] private static extern int XFetchName(nint display, nint window, out nint name);
    [DllImport(X)] private static extern int XQueryTree(nint display, nint window, out nint root, out nint parent, out nint children, out uint count);
    [DllImport(X)] private static extern int XTranslateCoordinates(nint display, nint from, nint to, int fromX, int fromY, out int x, out int y, out nint child);
    [DllImport(X)] private static extern int XSetInputFocus(nint display, nint window, int revertTo, nint time);
    [DllImport(X)] private static extern byte XKeysymToKeycode(nint display, nuint symbol);
    [DllImport(X)] private static extern int XFlush(nint display);
    [DllImport(X)] private static extern int XFree(nint data);
    [DllImport(XTest)] private static extern int XTestFakeMotionEvent(nint display, int screen, int x, int y, nuint delay);
    [DllImport(XTest)] private static extern int XTestFakeButtonEvent(nint display, uint button, int isPress, nuint delay);
    [DllImport(XTest)] private static extern int XTestFakeKeyEvent(nint display, uint key, int isPress, nuint delay);
}
