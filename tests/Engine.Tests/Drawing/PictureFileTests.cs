using MAVRO.Engine.Drawing;
using SkiaSharp;

namespace MAVRO.Engine.Tests.Drawing;

public sealed class PictureFileTests
{
    /// <summary>A camera wrote the rows as it was held: red, or blue on the right, with the side that is up as a note.</summary>
    [Theory]
    [InlineData(1, 32, 16, "red blue red blue")]
    [InlineData(2, 32, 16, "blue red blue red")]
    [InlineData(3, 32, 16, "blue red blue red")]
    [InlineData(6, 16, 32, "red red blue blue")]
    [InlineData(8, 16, 32, "blue blue red red")]
    public void A_photograph_stands_upright(byte side, int width, int height, string corners)
    {
        using var bitmap = new SKBitmap(32, 16);
        for (var i = 0; i < 32 * 16; i++) bitmap.SetPixel(i % 32, i / 32, i % 32 < 16 ? SKColors.Red : SKColors.Blue);
        var jpeg = bitmap.Encode(SKEncodedImageFormat.Jpeg, 100).ToArray();
        byte[] note = [0xFF, 0xE1, 0, 34, .. "Exif\0\0MM\0*"u8, 0, 0, 0, 8, 0, 1, 0x01, 0x12, 0, 3, 0, 0, 0, 1, 0, side, 0, 0, 0, 0, 0, 0];

        var picture = PictureFile.Read("photograph", [.. jpeg[..2], .. note, .. jpeg[2..]]);

        Assert.Equal((width, height), (picture.Width, picture.Height));
        (int X, int Y)[] places = [(2, 2), (width - 3, 2), (2, height - 3), (width - 3, height - 3)];
        Assert.Equal(corners, string.Join(' ', places.Select(place => picture.Pixels[(place.Y * width + place.X) * 4] > 128 ? "red" : "blue")));
    }
}
