using MAVRO.Engine.Drawing.Gpu;

namespace MAVRO.Engine.Drawing;

public enum TextureFormat { Rgba, Single }

/// <summary>A picture in memory. Its copy on the graphics card is made at the first drawing and renewed after <see cref="Touch()"/>.</summary>
public class Texture(int width, int height, TextureFormat format = TextureFormat.Rgba) : DataAsset
{
    private int _firstChanged = int.MaxValue, _endOfChanged;
    private byte[]? _pixels;
    private Lazy<byte[]>? _reading;

    public int Width { get; } = width;
    public int Height { get; } = height;
    public TextureFormat Format { get; } = format;

    /// <summary>Rows from the top, 8 bits a channel, colours multiplied with alpha.</summary>
    public byte[] Pixels { get => _pixels ??= Read(); protected init => _pixels = value; }

    /// <summary>Blends neighbouring pixels when scaled.</summary>
    [Authored] public bool Smooth { get; set; } = true;
    [Authored] public bool Repeat { get; set; }

    /// <summary>Smaller copies for the distance. Flat pictures need none.</summary>
    [Authored] public bool Mipmaps { get; set; }

    /// <summary>How many smaller copies there may be: an atlas stops before its pictures run into each other.</summary>
    internal int MipmapLevels { get; init; } = 1000;

    /// <summary>Reads the pixels again, from the file they came from. Pictures made in memory have none.</summary>
    internal Func<byte[]>? Source { get; set; }

    /// <summary>Whether the pixels are in memory, not only in a file or on the graphics card.</summary>
    internal bool IsRead => _pixels != null;

    /// <summary>Whether it can be drawn without waiting for a file.</summary>
    public virtual bool IsAtHand => _pixels != null || Copy != null;

    internal int Version { get; private set; }
    internal GpuTexture? Copy { get; set; }

    /// <summary>To call after writing into <see cref="Pixels"/>.</summary>
    public void Touch() => Touch(0, Height);

    /// <summary>The same where only some rows changed: an atlas that grows sends no more than it must.</summary>
    public void Touch(int firstRow, int rows)
    {
        _firstChanged = Math.Min(_firstChanged, firstRow);
        _endOfChanged = Math.Max(_endOfChanged, Math.Min(firstRow + rows, Height));
        Version++;
        Source = null; // it is no longer what the file holds
    }

    /// <summary>It is about to be drawn: pool threads read several pictures at once, the drawing only those that nobody has begun.</summary>
    public void Expect()
    {
        if (_pixels != null || _reading != null || Copy != null || Source is not { } source) return;
        _reading = new(source);
        ThreadPool.UnsafeQueueUserWorkItem(static reading => _ = reading.Value, _reading, preferLocal: false);
    }

    /// <summary>The copy on the graphics card is enough: the pixels in memory go until somebody asks for them.</summary>
    internal void LetGo()
    {
        if (Source != null) _pixels = null;
    }

    private byte[] Read()
    {
        var pixels = _reading?.Value ?? Source?.Invoke() ?? new byte[Width * Height * (Format == TextureFormat.Rgba ? 4 : 1)];
        _reading = null;
        return pixels;
    }

    internal (int First, int End) TakeChangedRows()
    {
        var rows = (_firstChanged, _endOfChanged);
        (_firstChanged, _endOfChanged) = (int.MaxValue, 0);
        return rows;
    }
}
