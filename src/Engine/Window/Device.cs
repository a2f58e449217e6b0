using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Drawing.Gpu;
using SDL;
using static SDL.SDL3;

namespace MAVRO.Engine.Window;

/// <summary>A window of the system, or an unseen one, with what draws into it. It belongs to the thread that made it until <see cref="Release"/>.</summary>
internal sealed unsafe class Device : IDisposable
{
    private static readonly Lock _gate = new();
    private static int _open;
    private readonly bool _isUnseen;
    private SDL_GLContextState* _context;
    private bool _wasRefused;

    /// <param name="offscreen">Needs no display: nothing is seen, everything is drawn.</param>
    public Device(string title, int width, int height, bool offscreen)
    {
        _isUnseen = offscreen;
        lock (_gate)
        {
            if (_open == 0) Start(offscreen);
            _open++;
            const SDL_WindowFlags Usual = SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
            Handle = SDL_CreateWindow(title, width, height, offscreen ? Usual : Usual | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
            if (Handle == null) throw new DisplayException($"No window could be opened ({SDL_GetError()}).");
        }
        if (offscreen) Open();
    }

    /// <summary>Whoever starts or ends a part of the window library holds this: it knows only one thread at a time.</summary>
    public static Lock Gate => _gate;

    public SDL_Window* Handle { get; }

    /// <summary>A window has it from <see cref="Show"/> on.</summary>
    public StagePainter Painter { get; private set; } = null!;

    public (int Width, int Height) Pixels
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(Handle, &width, &height);
            return (width, height);
        }
    }

    /// <summary>Only now, with its size and place, is a window seen. One that grows in sight has white edges, and some desktops end a game that draws a maximised one too small.</summary>
    public void Show()
    {
        SDL_ShowWindow(Handle);
        SDL_SyncWindow(Handle);
        Open();
    }

    public void SetIcon(Texture icon)
    {
        fixed (byte* pixels = icon.Pixels)
        {
            var surface = SDL_CreateSurfaceFrom(icon.Width, icon.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, (nint)pixels, icon.Width * 4);
            if (surface == null) return;
            SDL_SetWindowIcon(Handle, surface);
            SDL_DestroySurface(surface);
        }
    }

    /// <summary>This context draws no more. Some drivers tell when asked, others only refuse the next picture.</summary>
    public bool IsLost => _wasRefused || Painter.Graphics.IsReset;

    public void Present()
    {
        _wasRefused |= !SDL_GL_SwapWindow(Handle);
        if (_isUnseen && !_wasRefused) Painter.Graphics.Gl.Finish(); // nobody takes the pictures away: they would pile up in memory
    }

    /// <summary>Takes the device over to this thread.</summary>
    public void Claim()
    {
        if (!SDL_GL_MakeCurrent(Handle, _context)) throw new InvalidOperationException($"Drawing belongs to another thread: {SDL_GetError()}");
    }

    public void Release() => SDL_GL_MakeCurrent(Handle, null);

    /// <summary>After the graphics card was reset: all copies on it are gone and come back as they are drawn.</summary>
    public void Renew()
    {
        _wasRefused = true; // until it has succeeded: a driver that starts anew may need a while
        SDL_GL_DestroyContext(_context);
        Painter = MakePainter();
        _wasRefused = false;
    }

    public void Dispose()
    {
        SDL_GL_DestroyContext(_context);
        lock (_gate)
        {
            SDL_DestroyWindow(Handle);
            if (--_open == 0) SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
        }
    }

    private void Open()
    {
        try { Painter = MakePainter(); }
        catch
        {
            Dispose(); // or an empty window stays behind the message
            throw;
        }
    }

    private StagePainter MakePainter()
    {
        _context = MakeContext(tellsOfResets: true);
        if (_context == null) _context = MakeContext(tellsOfResets: false); // an older driver can't
        if (_context == null) throw new DisplayException($"The graphics driver of this machine is too old. The game needs OpenGL 3.3 ({SDL_GetError()}). A newer driver helps.");
        SDL_GL_SetSwapInterval(_isUnseen ? 0 : 1);
        return new(new Graphics(name => SDL_GL_GetProcAddress(name)));
    }

    private SDL_GLContextState* MakeContext(bool tellsOfResets)
    {
        var notice = tellsOfResets
            ? SDL_GLContextResetNotification.SDL_GL_CONTEXT_RESET_LOSE_CONTEXT
            : SDL_GLContextResetNotification.SDL_GL_CONTEXT_RESET_NO_NOTIFICATION;
        lock (_gate)
        {
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_RESET_NOTIFICATION, (int)notice);
            SDL_EGL_SetAttributeCallbacks(null, null, tellsOfResets ? &AskEglForResets : null, 0); // the attribute doesn't reach EGL, which draws on Wayland and off screen
            return SDL_GL_CreateContext(Handle);
        }
    }

    /// <summary>The window library frees the list.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int* AskEglForResets(nint user, nint display, nint config)
    {
        const int resetStrategy = 0x31BD, loseContext = 0x31BF, end = 0x3038;
        var list = (int*)SDL_malloc(3 * sizeof(int));
        if (list != null) (list[0], list[1], list[2]) = (resetStrategy, loseContext, end);
        return list;
    }

    private static void Start(bool offscreen)
    {
        SDL_SetHint("SDL_VIDEO_X11_XINPUT2"u8, "0"u8); // or some window managers deliver clicks twice
        SDL_SetHint(SDL_HINT_PEN_TOUCH_EVENTS, "0"u8); // or a pen's tap comes twice, as a mouse and as a finger
        SDL_SetHint(SDL_HINT_MAC_OPENGL_ASYNC_DISPATCH, "1"u8); // or a Mac lets this thread and the one that prepares shaders wait for each other
        SDL_SetHint(SDL_HINT_FORCE_RAISEWINDOW, "1"u8); // or Windows only lets its button in the taskbar blink
        if (OperatingSystem.IsWindows()) NativeLibrary.TryLoad("xinput1_4.dll", out _); // held to the end: in Wine a thread of it outlives the gamepads, and would crash the closing game
        if (offscreen)
        {
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
            fixed (byte* name = "MESA_SHADER_CACHE_DISABLE\0"u8, yes = "true\0"u8) SDL_setenv_unsafe(name, yes, 0); // a spoilt cache makes frames four times as long
        }
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO)) throw new DisplayException("There is no display to open a window on. Start the game from a desktop session.");
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 24);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, Environment.GetEnvironmentVariable("GL_DEBUG") == "1" ? 1 : 0);
    }
}
