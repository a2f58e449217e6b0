using MAVRO.Engine.Drawing;

namespace MAVRO.Presentation.ThemeEffects;

/// <summary>How deep the ground of one segment is pressed, as its material reads it.</summary>
public sealed class IndentMap
{
    public const int TextureSize = 16;

    private readonly float[] _depths = new float[TextureSize * TextureSize];

    public Texture Texture { get; } = new(TextureSize, TextureSize, TextureFormat.Single) { Name = "indent" };

    public float this[int x, int y] => _depths[x + y * TextureSize];

    /// <summary>Places beside the map are passed over.</summary>
    public void Press(int x, int y, float amount)
    {
        if (!Holds(x, y)) return;
        var at = x + y * TextureSize;
        _depths[at] = Math.Clamp(_depths[at] + amount, 0, 1);
        Texture.Pixels[at] = (byte)MathF.Round(_depths[at] * byte.MaxValue);
        Texture.Touch(y, 1);
    }

    /// <summary>A round hole at full depth.</summary>
    public void PressDisc(int centerX, int centerY, int radius)
    {
        for (var y = centerY - radius; y <= centerY + radius; y++)
            for (var x = centerX - radius; x <= centerX + radius; x++)
                if ((x - centerX) * (x - centerX) + (y - centerY) * (y - centerY) <= radius * radius) Press(x, y, 1);
    }

    public void Clear()
    {
        Array.Clear(_depths);
        Array.Clear(Texture.Pixels);
        Texture.Touch();
    }

    private static bool Holds(int x, int y) => x is >= 0 and < TextureSize && y is >= 0 and < TextureSize;
}
