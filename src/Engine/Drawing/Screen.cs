using System.Numerics;
using MAVRO.Engine.Window;

namespace MAVRO.Engine.Drawing;

/// <summary>The picture that the player sees, in pixels. Without a window it has the size that a test gives it.</summary>
public sealed class Screen : StagePart
{
    public ListenerList<Action> Resized { get; } = new();

    public int Width { get; private set; } = 540;
    public int Height { get; private set; } = 960;
    public Vector2 Size => new(Width, Height);

    /// <summary>96 on an ordinary screen. Finer ones have more.</summary>
    public float DotsPerInch { get; set; } = 96;

    /// <summary>Writes what is shown as a PNG, with so many pixels for one on each side. A window puts its own way here.</summary>
    public Action<string, int> TakePicture { get; set; } = null!;

    public void Resize(int width, int height)
    {
        (width, height) = (Math.Max(width, 1), Math.Max(height, 1));
        if ((width, height) == (Width, Height)) return;
        (Width, Height) = (width, height);
        Resized.Raise();
    }

    /// <summary>For a picture of all of it. A finer one has smooth edges by itself.</summary>
    internal RenderTexture MakeCanvas(int fineness) => new(Width * fineness, Height * fineness, fineness > 1 ? 1 : 4);

    protected internal override void Attach(Stage stage) => TakePicture = (path, fineness) => Snapshot.Take(stage, path, fineness);
}
