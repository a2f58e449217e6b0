using System.Runtime.InteropServices;
using SkiaSharp;

namespace MAVRO.Engine.Drawing;

/// <summary>Reads the picture files of content: PNG, JPEG, WebP.</summary>
public static class PictureFile
{
    /// <summary>Lets content name pictures, as in <c>pictures/coin.png</c>.</summary>
    public static void Join(ContentLibrary content)
    {
        foreach (var ending in (string[])[".png", ".jpg", ".jpeg", ".webp"])
        {
            content.Importers[ending] = (id, bytes) => Sprite.Read(content, id, bytes);
            content.Substitutes[ending] = static () => new Sprite(new Texture(4, 4));
        }
    }

    /// <param name="mostPixels">For pictures by strangers: a small file may hold a giant.</param>
    /// <exception cref="InvalidDataException">These bytes are no picture.</exception>
    public static Texture Read(string name, byte[] bytes, int mostPixels = int.MaxValue)
    {
        var texture = Open(name, bytes, mostPixels);
        texture.Source = () => Decode(name, bytes);
        _ = texture.Pixels; // now, while things load, and so that a broken file is noticed
        return texture;
    }

    /// <summary>Pictures of content are read when they are shown: most never are, and a screen's worth of them fills a hundred megabytes.</summary>
    internal static Texture ReadLater(ContentLibrary content, string id, byte[] bytes)
    {
        var texture = Open(id, bytes, int.MaxValue);
        texture.Source = () =>
        {
            try
            {
                var pixels = Decode(id, content.GetBytes(id));
                if (pixels.Length == texture.Width * texture.Height * 4) return pixels;
                throw new InvalidDataException($"{id} has another size than before");
            }
            catch (Exception e) when (e is InvalidDataException or IOException or UnauthorizedAccessException)
            {
                content.Warn(e.Message);
                return new byte[texture.Width * texture.Height * 4];
            }
        };
        return texture;
    }

    private static Texture Open(string name, byte[] bytes, int mostPixels)
    {
        using var codec = SKCodec.Create(new SKMemoryStream(bytes)) ?? throw new InvalidDataException($"{name} is no picture");
        if ((long)codec.Info.Width * codec.Info.Height > mostPixels) throw new InvalidDataException($"{name} is too large a picture");
        var (width, height) = IsLying(codec.EncodedOrigin) ? (codec.Info.Height, codec.Info.Width) : (codec.Info.Width, codec.Info.Height);
        return new(width, height) { Name = name };
    }

    private static unsafe byte[] Decode(string name, byte[] bytes)
    {
        using var codec = SKCodec.Create(new SKMemoryStream(bytes)) ?? throw new InvalidDataException($"{name} is no picture");
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var pixels = new byte[info.BytesSize];
        fixed (byte* into = pixels)
        {
            if (codec.GetPixels(info, (nint)into) is not SKCodecResult.Success) throw new InvalidDataException($"{name} is a broken picture");
        }
        return codec.EncodedOrigin is SKEncodedOrigin.TopLeft ? pixels : Turn(pixels, info.Width, info.Height, codec.EncodedOrigin);
    }

    /// <summary>Cameras write pictures as they were held, and say which side is up.</summary>
    private static byte[] Turn(byte[] pixels, int width, int height, SKEncodedOrigin origin)
    {
        var turned = new byte[pixels.Length];
        var from = MemoryMarshal.Cast<byte, uint>(pixels.AsSpan());
        var into = MemoryMarshal.Cast<byte, uint>(turned.AsSpan());
        var isLying = IsLying(origin);
        var fromRight = origin is SKEncodedOrigin.TopRight or SKEncodedOrigin.BottomRight or SKEncodedOrigin.RightBottom or SKEncodedOrigin.LeftBottom;
        var fromBelow = origin is SKEncodedOrigin.BottomRight or SKEncodedOrigin.BottomLeft or SKEncodedOrigin.RightTop or SKEncodedOrigin.RightBottom;
        for (var i = 0; i < into.Length; i++)
        {
            var (x, y) = isLying ? (i / height, i % height) : (i % width, i / width);
            into[i] = from[(fromBelow ? height - 1 - y : y) * width + (fromRight ? width - 1 - x : x)];
        }
        return turned;
    }

    /// <summary>Its rows are columns.</summary>
    private static bool IsLying(SKEncodedOrigin origin) => origin >= SKEncodedOrigin.LeftTop;
}
