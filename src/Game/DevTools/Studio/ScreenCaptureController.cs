/*
 * Turns a camera towards a texture for a number of frames and saves each one as a PNG. Both ways
 * to start set the number of frames and fetch the settings before DoSetup borrows the camera; from
 * then on the camera's Taken event drives Take, which counts down and finally calls DoCleanup to
 * give everything back. Override settings, while set, win over the fetched ones for name, folder
 * and size.
 */
using System.Globalization;
using MAVRO.Base.Configuration;
using MAVRO.Base.Logging;
using MAVRO.Base.Storage;
using MAVRO.Base.Work;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
using MAVRO.Engine.Window;
using MAVRO.Presentation.World;

namespace MAVRO.DevTools.Studio;

/// <summary>Writes what a camera sees as pictures, as large as wanted: one, or all frames of a clip while it plays.</summary>
public sealed class ScreenCaptureController : Component
{
    private const string Ending = ".png";
    private const float PreviewSize = 512, FarBackground = 50000;
    private const int Samples = 8;

    private readonly Log _log = new(LogChannels.Engine("ScreenCaptureController", LogLevel.All));

    [Authored] private Camera _camera;
    [Authored] private AnimPreviewerPlayer _animPreviewerPlayer;

    /// <summary>Show the picture while it is made.</summary>
    [Authored] private List<RawImage> _previews = [];

    /// <summary>Show something else in between.</summary>
    [Authored] private List<Image> _picturePreviews = [];

    private RenderTexture? _lastRenderTexture;
    private AnimationPreviewerSettings _settings = new();
    /// <summary>
    /// Null unless OverwriteSetting was called; DoSetup, GetSize and Take each look here first.
    /// </summary>
    private AnimationPreviewerSettings? _overrideSettings;
    private AnimationPreviewerCameraPreset? _overridePreset;
    private string _captureName = "", _path = "";
    private bool _useScreenResolution, _capturing;
    private int _resolutionWidth, _resolutionHeight, _framesLeftToCapture, _framesCaptured;
    private Vector4 _viewport;
    private float _background;
    private FileStorage? _storage;

    /// <summary>The last picture was handed to the disk.</summary>
    public event Action? OnCaptureReady;

    private static WorldLook Look => Stage.Current.Part<WorldLook>();

    public void TakeScreenShot()
    {
        _framesLeftToCapture = 1;
        FetchCameraSettings();
        DoSetup();
    }

    /// <summary>From the beginning of the clip, at its own pace: a slow machine takes pictures that lie further apart.</summary>
    public void CaptureAnimation()
    {
        _animPreviewerPlayer.StopCharacterAnimation();
        _animPreviewerPlayer.PlayCharacterAnimation();
        FetchCameraSettings();
        _framesLeftToCapture = _animPreviewerPlayer.GetTotalFrames();
        DoSetup();
    }

    /// <summary>Square pictures from one place, under one name, until <see cref="ClearOverrideSettings"/>.</summary>
    public void OverwriteSetting(string name, string path, int resolution, AnimationPreviewerCameraPreset preset)
    {
        _overrideSettings = new() { CaptureName = name, ResolutionWidth = resolution, ResolutionHeight = resolution, Output = path };
        _overridePreset = preset;
        _overridePreset.ApplySettings(_camera);
    }

    public void ClearOverrideSettings() => (_overrideSettings, _overridePreset) = (null, null);

    public void ClearPreviews(Sprite fallback)
    {
        foreach (var preview in _picturePreviews) preview.Sprite = fallback;
    }

    protected override void OnStarted() => FetchCameraSettings();

    protected override void OnDestroyed()
    {
        // A capture cut short still gives back the camera and the background. If the camera is
        // gone, there is nothing to give back to.
        if (_capturing && _camera.IsAlive()) DoCleanup();
    }

    private void FetchCameraSettings()
    {
        _settings = Settings.Fetch<AnimationPreviewerSettings>();
        _captureName = _settings.CaptureName;
        _useScreenResolution = _settings.UseScreenResolution;
        (_resolutionWidth, _resolutionHeight) = (_settings.ResolutionWidth, _settings.ResolutionHeight);
        Directory.CreateDirectory(_settings.Output);
    }

    private void DoSetup()
    {
        // Only the first start remembers the old values and subscribes. A second one during a
        // capture would otherwise remember the capture's own values, and Take would run twice a
        // frame.
        if (!_capturing)
        {
            (_viewport, _background) = (_camera.Viewport, Look.GetFloat(ShaderConstants._BGDistanceFromPlayer));
            _camera.Taken += Take;
        }
        _capturing = true;
        _path = (_overrideSettings ?? _settings).Output;
        _storage = new(_path, _log);
        Look.Set(ShaderConstants._BGDistanceFromPlayer, FarBackground);
        var (width, height) = GetSize();
        _camera.Target = _lastRenderTexture = new(width, height, Samples);
        _camera.Viewport = new(0, 0, 1, 1); // on the screen it may have shared the window with buttons
        foreach (var preview in _previews)
        {
            preview.Texture = _lastRenderTexture;
            // The longer side becomes 512 and the other keeps the proportion: 1920 by 1080 shows
            // as 512 by 288, a square as 512 by 512.
            preview.Rect.SizeDelta = width > height ? new(PreviewSize, height * PreviewSize / width) : new(width * PreviewSize / height, PreviewSize);
        }
    }

    private (int Width, int Height) GetSize()
    {
        // Override first, then the size of the screen, then the numbers from the settings.
        if (_overrideSettings is { } wanted) return (wanted.ResolutionWidth, wanted.ResolutionHeight);
        if (!_useScreenResolution) return (_resolutionWidth, _resolutionHeight);
        var screen = Stage.Current.Part<Screen>();
        return (screen.Width, screen.Height);
    }

    private void Take(Texture picture)
    {
        // The number is read before it is raised, so frames begin at _Frame_0000. An override name
        // has no number: every picture of that capture goes to the same name.
        var name = _overrideSettings?.CaptureName ?? string.Format(CultureInfo.InvariantCulture, "{0}_Frame_{1:D4}", _captureName, _framesCaptured);
        SaveFile(name + Ending, picture).LetGo();
        _framesCaptured++;
        _framesLeftToCapture--;
        // Checked after the picture, so even a clip that reports 0 frames gives one.
        if (_framesLeftToCapture <= 0) DoCleanup();
    }

    /// <summary>The next frame doesn't wait for the disk.</summary>
    private async Task SaveFile(string name, Texture picture)
    {
        var png = new MemoryStream();
        // Runs before the first await, hence still within Take, while the texture holds this frame
        // and not the next.
        Snapshot.Write(picture, png);
        // Writing left the position at the end; the storage has to read from the beginning.
        png.Position = 0;
        // A full disk or a forbidden folder costs this picture and a line in the log, but the
        // capture goes on.
        try { await _storage!.WriteTransactional(name, png, CancellationToken.None); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { _log.Error($"{name} could not be written: {e.Message}"); }
    }

    private void DoCleanup()
    {
        Console.WriteLine($"{_framesCaptured} {(_framesCaptured == 1 ? "picture" : "pictures")} in {_path}");
        // Listeners hear this while writes may still be under way, and before the camera has its
        // old target and viewport again.
        OnCaptureReady.Raise();
        _camera.Taken -= Take;
        (_camera.Target, _camera.Viewport) = (null, _viewport);
        (_capturing, _framesCaptured) = (false, 0);
        Look.Set(ShaderConstants._BGDistanceFromPlayer, _background); // the city behind the studio wants its own back
    }
}
