using System.Diagnostics;
using MAVRO.Engine.Device;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Input;
using MAVRO.Engine.Sound;
using SDL;
using static SDL.SDL3;

namespace MAVRO.Engine.Window;

/// <summary>Shows a stage and keeps it running: events in, a frame, a picture out. Closing it tells the stage, and waits a little for open saves.</summary>
public sealed unsafe class GameWindow : IDisposable
{
    private const float FixedDelta = 1 / 60f;
    private const int TitleBar = 40;

    /// <summary>On larger screens two samples a pixel are smooth enough: four would bring a card without memory of its own to its knees.</summary>
    private const int ManyPixels = 4_000_000;

    /// <summary>Seconds between two frames while nobody looks, and between two looks whether somebody does.</summary>
    private const double IdleDelta = 0.5, Glance = 0.05;

    /// <summary>So long a picture may stay while the device is busy with shaders, and while the game loads.</summary>
    private const double Patience = 0.1, LoadingDelta = 1 / 30d;

    /// <summary>In such a frame the game only waits for something.</summary>
    private const double ShortFrame = 0.0005;

    private readonly Stage _stage;
    private readonly WindowOptions _options;
    private readonly Device _device;
    private readonly WindowInput _input;
    private readonly Screen _screen;
    private readonly Gamepads? _gamepads;
    private readonly SmoothEdges _edges = new();
    private WindowMemory _place;
    private RenderTexture? _canvas;
    private long _last = Stopwatch.GetTimestamp(), _lastDrawn;
    private bool _isClosing, _isHidden;
    private Task? _priming;
    private volatile bool _isDeviceWanted;

    public GameWindow(Stage stage, WindowOptions options)
    {
        (_stage, _options) = (stage, options);
        var memory = options.MemoryFile is { } file && !options.Offscreen ? WindowMemory.Read(file) : null;
        _place = memory ?? new(options.Width, options.Height, 0, 0, false);
        _device = new(options.Title, _place.Width, _place.Height, options.Offscreen);
        if (memory != null && FitsWhereItWas(_place)) SDL_SetWindowPosition(_device.Handle, _place.X, _place.Y);
        else if (!options.Offscreen) FitScreen(fills: memory == null && options.MemoryFile != null);
        if (_place.IsMaximized) SDL_MaximizeWindow(_device.Handle);
        else Remember(); // Windows tells only of windows that move
        if (memory is { IsFullscreen: true }) SwitchFullscreen();
        if (options.Icon is { } icon) _device.SetIcon(icon);
        SDL_SetWindowMinimumSize(_device.Handle, 200, 200);
        if (!options.Offscreen) _device.Show();

        _screen = stage.Part<Screen>();
        _screen.TakePicture = TakePicture;
        _input = new(stage.Part<InputEvents>(), _device);
        stage.Part<InputEvents>().LetterOn = WindowInput.LetterOn;
        GraphicsCard.Current = SystemServices.Describe(_device.Painter.Graphics.Gl);
        Resize();
        if (!options.Offscreen)
        {
            _device.Painter.Wipe(0, _screen, options.Ground);
            _device.Present();
            SystemServices.Join(stage, _device);
            _gamepads = new(stage.Part<InputEvents>());
        }
        stage.Join(FrameStep.Drawing, Draw);
    }

    /// <summary>What draws, as the driver names it.</summary>
    public string Card => _device.Painter.Graphics.Card;

    /// <summary>How many things went to the card one by one in the last frame.</summary>
    public int DrawCalls => _device.Painter.Graphics.Calls;
    public int DrawnTriangles => _device.Painter.Graphics.Triangles;

    /// <summary>Seconds that game and engine took for the last frame, without the drawing itself and without waiting for the screen.</summary>
    public double WorkSeconds { get; private set; }

    /// <summary>Seconds that the last frame took to draw. Without a graphics card that is most of it.</summary>
    public double CardSeconds => _device.Painter.Graphics.CardTime.TotalSeconds;

    /// <summary>Whether the last frame was drawn. While shaders are compiled on another thread, the picture stays.</summary>
    public bool WasDrawn { get; private set; }

    /// <summary>All usual shaders are compiled: from now on every frame is drawn.</summary>
    public bool IsPrimed => _priming == null && !_device.Painter.HasUnprimed;

    /// <summary>For a caller that has yet to load what the first frame shows: shaders compile on another thread meanwhile, and the largest picture of that frame goes to the device.</summary>
    public void PrepareBeside(Texture first)
    {
        if (!_options.Undrawn) PrimeBeside(first);
    }

    public void Close() => _isClosing = true;

    /// <summary>Before the windows of other programs, as far as the desktop lets a window do that by itself.</summary>
    public void ComeToFront()
    {
        if ((SDL_GetWindowFlags(_device.Handle) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0) SDL_RestoreWindow(_device.Handle);
        SDL_RaiseWindow(_device.Handle);
    }

    /// <summary>Runs until the window closes.</summary>
    public void Run()
    {
        while (RunFrame()) { }
        Farewell();
    }

    /// <summary>One turn of the loop. False once the window is to close.</summary>
    public bool RunFrame()
    {
        SDL_Event e;
        while (SDL_PollEvent(&e)) Take(e);
        _input.FollowTyping();
        _input.FollowMouse();
        if (_isClosing) return false;
        if (_isHidden && Stopwatch.GetElapsedTime(_last).TotalSeconds < IdleDelta)
        {
            SDL_DelayNS((ulong)(Glance * 1e9));
            return true;
        }

        var now = Stopwatch.GetTimestamp();
        var seconds = _options.FixedClock ? FixedDelta : (float)Stopwatch.GetElapsedTime(_last, now).TotalSeconds;
        _last = now;
        _gamepads?.Pass(seconds);
        _stage.RunFrame(seconds);
        WorkSeconds = Stopwatch.GetElapsedTime(now).TotalSeconds - (WasDrawn ? CardSeconds : 0);
        if (WasDrawn) _device.Present();
        if (WasDrawn && _device.Painter.HasUnprimed) PrimeBeside();
        if (_options.Offscreen)
        {
            if (!WasDrawn && !_options.Undrawn && WorkSeconds < ShortFrame) Thread.Sleep(1); // it waits for other threads
            return !_isClosing;
        }
        if (WasDrawn) _edges.Tell(Stopwatch.GetElapsedTime(now).TotalSeconds);
        Rest(now);
        return !_isClosing;
    }

    /// <summary>Writes what was drawn last as a PNG.</summary>
    /// <param name="fineness">So many pixels for one of the window, on each side.</param>
    public void TakePicture(string path, int fineness = 1)
    {
        TakeBack();
        var canvas = _screen.MakeCanvas(fineness);
        _device.Painter.SmoothsEdges = false; // it has its samples
        _device.Painter.Draw(_stage, canvas);
        Snapshot.Write(_device.Painter.Read(canvas), path);
    }

    public void Dispose()
    {
        _stage.Leave(FrameStep.Drawing, Draw);
        if (_options.MemoryFile is { } file && !_options.Offscreen) _place.Write(file);
        _gamepads?.Dispose();
        TakeBack();
        _device.Dispose();
    }

    private void Take(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED: _isClosing = true; break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED: Resize(); break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESIZED or SDL_EventType.SDL_EVENT_WINDOW_MOVED:
            case SDL_EventType.SDL_EVENT_WINDOW_ENTER_FULLSCREEN or SDL_EventType.SDL_EVENT_WINDOW_LEAVE_FULLSCREEN: Remember(); break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED: _stage.Focus(true); break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST: _stage.Focus(false); break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED or SDL_EventType.SDL_EVENT_WINDOW_HIDDEN:
            case SDL_EventType.SDL_EVENT_WINDOW_OCCLUDED or SDL_EventType.SDL_EVENT_WINDOW_SHOWN or SDL_EventType.SDL_EVENT_WINDOW_EXPOSED: FollowSight(); break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED:
                FollowSight();
                Remember();
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when WindowInput.IsForFullscreen(e.key): SwitchFullscreen(); break;
            default:
                _input.Take(e);
                _gamepads?.Take(e);
                break;
        }
    }

    /// <summary>Out of sight: minimised, on another desktop, or, where the system tells, covered.</summary>
    private void FollowSight()
    {
        const SDL_WindowFlags Hidden = SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_HIDDEN | SDL_WindowFlags.SDL_WINDOW_OCCLUDED;
        var isHidden = (SDL_GetWindowFlags(_device.Handle) & Hidden) != 0;
        if (_isHidden == isHidden) return;
        _isHidden = isHidden;
        _stage.Part<SoundPlayer>().IsResting = isHidden;
        _stage.Pause(isHidden);
    }

    private void SwitchFullscreen() => SDL_SetWindowFullscreen(_device.Handle, (SDL_GetWindowFlags(_device.Handle) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) == 0);

    private void Resize()
    {
        var (width, height) = _device.Pixels;
        _screen.Resize(width, height);
    }

    /// <summary>The screen it stood on may be gone, or smaller.</summary>
    private static bool FitsWhereItWas(in WindowMemory place)
    {
        var corner = new SDL_Point { x = place.X + place.Width / 2, y = place.Y };
        SDL_Rect bounds;
        if (!SDL_GetDisplayBounds(SDL_GetDisplayForPoint(&corner), &bounds)) return false;
        return SDL_PointInRect(&corner, &bounds) && place.Width <= bounds.w && place.Height < bounds.h;
    }

    /// <summary>A window that is larger than its screen keeps its shape and shrinks.</summary>
    /// <param name="fills">It grows, too, until it is as tall as the screen.</param>
    private void FitScreen(bool fills)
    {
        SDL_Rect free;
        var display = SDL_GetDisplayForWindow(_device.Handle);
        if (!SDL_GetDisplayUsableBounds(display, &free)) return;
        var titleBar = (int)(TitleBar * SDL_GetDisplayContentScale(display));
        var scale = Math.Min(free.w / (float)_place.Width, (free.h - 2 * titleBar) / (float)_place.Height);
        if (scale >= 1 && !fills) return;
        var (width, height) = ((int)(_place.Width * scale), (int)(_place.Height * scale));
        SDL_SetWindowSize(_device.Handle, width, height);
        SDL_SetWindowPosition(_device.Handle, free.x + (free.w - width) / 2, free.y + (free.h - height + titleBar) / 2);
    }

    /// <summary>A window that fills the screen keeps the size it returns to.</summary>
    private void Remember()
    {
        var flags = SDL_GetWindowFlags(_device.Handle);
        _place = _place with { IsMaximized = (flags & SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) != 0, IsFullscreen = (flags & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0 };
        if (_place.IsMaximized || _place.IsFullscreen) return;
        int width, height, x, y;
        SDL_GetWindowSize(_device.Handle, &width, &height);
        SDL_GetWindowPosition(_device.Handle, &x, &y);
        _place = new(width, height, x, y, false);
    }

    /// <summary>The device goes to another thread for some shaders, until it is wanted here. The game loads on meanwhile.</summary>
    private void PrimeBeside(Texture? first = null)
    {
        _isDeviceWanted = false;
        _device.Release();
        _priming = Task.Factory.StartNew(() =>
        {
            _device.Claim();
            try
            {
                if (first != null) _device.Painter.PrimeFlat(first);
                while (_device.Painter.HasUnprimed && !_isDeviceWanted) _device.Painter.PrimeShader();
            }
            finally { _device.Release(); }
        }, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);
    }

    private void TakeBack()
    {
        if (_priming == null) return;
        _isDeviceWanted = true;
        try { _priming.Wait(); }
        catch (AggregateException) { } // a driver that was reset meanwhile: the next frame notices
        _priming = null;
        _device.Claim();
    }

    private void Draw()
    {
        WasDrawn = false;
        if (_isHidden || _options.Undrawn) return;
        var age = Stopwatch.GetElapsedTime(_lastDrawn).TotalSeconds;
        if (_priming is { IsCompleted: false })
        {
            _isDeviceWanted |= age > Patience;
            return;
        }
        if (_stage.IsLoading && age < LoadingDelta) return;
        TakeBack();
        (WasDrawn, _lastDrawn) = (true, Stopwatch.GetTimestamp());
        if (_device.IsLost) Renew();
        if (_device.Painter.Graphics.IsSoftware)
        {
            _device.Painter.SmoothsEdges = _edges.IsOn; // more samples would take three times as long
            _device.Painter.Draw(_stage, 0);
            _device.Painter.Prime(_stage);
            return;
        }
        if (_canvas == null || _canvas.Width != _screen.Width || _canvas.Height != _screen.Height)
        {
            _canvas?.Release();
            _canvas = new(_screen.Width, _screen.Height, _screen.Width * _screen.Height > ManyPixels ? 2 : 4);
        }
        _device.Painter.Draw(_stage, _canvas);
        _device.Painter.Prime(_stage);
        _device.Painter.Show(_canvas);
    }

    /// <summary>All that was on the graphics card comes back as it is drawn.</summary>
    private void Renew()
    {
        _device.Renew();
        Console.Error.WriteLine("The graphics driver was reset: drawing starts anew.");
        _stage.Part<Scenery>().TellPicturesLost();
    }

    /// <summary>Where the screen doesn't set the pace, the processor is left alone.</summary>
    private void Rest(long start)
    {
        var spent = Stopwatch.GetElapsedTime(start).TotalSeconds;
        var wanted = _stage.IsLoading ? 1 / 1000d : 1 / 250d;
        if (spent < wanted) SDL_DelayNS((ulong)((wanted - spent) * 1e9));
    }

    private void Farewell()
    {
        _stage.Focus(false);
        _stage.Quit();
    }
}
