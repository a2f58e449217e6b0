namespace MAVRO.Engine.Drawing;

public enum TextureFormat { Rgba, Single }

/// <summary>A picture in memory. Its copy on the graphics card is made at the first drawing and renewed after <see cref="Touch"/>.</summary>
public class Texture(int width, int height, TextureFormat format = TextureFormat.Rgba) : DataAsset
{
    public int Width { get; } = width;
    public int Height { get; } = height;
    public TextureFormat Format { get; } = format;

    /// <summary>Rows from the top, 8 bits a channel, colours multiplied with alpha.</summary>
    public byte[] Pixels { get; protected init; } = new byte[width * height * (format == TextureFormat.Rgba ? 4 : 1)];

    /// <summary>Blends neighbouring pixels when scaled.</summary>
    [Authored] public bool Smooth { get; set; } = true;
    [Authored] public bool Repeat { get; set; }

    /// <summary>Smaller copies for the distance. Flat pictures need none.</summary>
    [Authored] public bool Mipmaps { get; set; }

    internal int Version { get; private set; }

    /// <summary>To call after writing into <see cref="Pixels"/>.</summary>
    public void Touch() => Version++;
}
