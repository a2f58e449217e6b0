using System.Numerics;

namespace MAVRO.Engine.Drawing;

/// <summary>The picture that the player sees, in pixels. Without a window it has the size that a test gives it.</summary>
public sealed class Screen : StagePart
{
    public event Action? Resized;

    public int Width { get; private set; } = 540;
    public int Height { get; private set; } = 960;
    public Vector2 Size => new(Width, Height);

    /// <summary>96 on an ordinary screen. Finer ones have more.</summary>
    public float DotsPerInch { get; set; } = 96;

    public void Resize(int width, int height)
    {
        (width, height) = (Math.Max(width, 1), Math.Max(height, 1));
        if ((width, height) == (Width, Height)) return;
        (Width, Height) = (width, height);
        Resized.Raise();
    }

    protected internal override void Attach(Stage stage) { }
}
