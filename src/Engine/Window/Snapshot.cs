using MAVRO.Engine.Drawing;
using SkiaSharp;

namespace MAVRO.Engine.Window;

/// <summary>Pictures of a stage without any window or display: for tests, and for looking at what one builds.</summary>
public static class Snapshot
{
    private static readonly Lock _gate = new();
    private static Device? _device;

    /// <summary>Draws the stage at the size of its <see cref="Screen"/> and writes a PNG. No frame runs: call <see cref="Stage.RunFrame"/> first for layout and the like.</summary>
    /// <param name="fineness">So many pixels for one of the screen, on each side.</param>
    public static void Take(Stage stage, string path, int fineness = 1)
    {
        var picture = Take(stage, fineness);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        Write(picture, path);
    }

    /// <summary>The same as pixels.</summary>
    public static Texture Take(Stage stage, int fineness = 1)
    {
        lock (_gate)
        {
            if (_device == null) _device = new("snapshot", 16, 16, offscreen: true);
            else _device.Claim();
            try
            {
                var screen = stage.Part<Screen>();
                var canvas = screen.MakeCanvas(fineness);
                _device.Painter.Draw(stage, canvas);
                return _device.Painter.Read(canvas);
            }
            finally
            {
                _device.Release(); // the next caller may be another thread
            }
        }
    }

    public static void Write(Texture picture, string path)
    {
        using var file = File.Create(path);
        Write(picture, file);
    }

    public static void Write(Texture picture, Stream into)
    {
        var info = new SKImageInfo(picture.Width, picture.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var image = SKImage.FromPixelCopy(info, picture.Pixels);
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        png.SaveTo(into);
    }
}
