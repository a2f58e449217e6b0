using System.Numerics;
using System.Runtime.InteropServices;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Window;

namespace MAVRO.Engine.Tests.Drawing;

public sealed class FlatPictureTests
{
    private static readonly Color32 _red = new(255, 0, 0), _blue = new(0, 0, 255), _white = new(255, 255, 255);

    [Fact]
    public void Pictures_lie_over_each_other_cut_and_blended()
    {
        using var stage = new Stage();
        stage.Part<Screen>().Resize(100, 100);
        var scenery = stage.Part<Scenery>();
        scenery.Add(Quad(_blue with { A = 128 }, new(0, 0), new(50, 100), FlatClip.None, order: 2));
        scenery.Add(Quad(_red, new(0, 0), new(100, 100), new(new(10, 10), new(90, 90), Radius: 30), order: 1));
        scenery.Add(Quad(_white, new(0, 0), new(100, 100), new(new(60, 60), new(80, 80), IsHole: true), order: 0));

        var seen = Snapshot.Take(stage);

        Assert.Equal(_white, At(seen, 95, 50));             // outside the clip of the red one
        Assert.Equal(_white, At(seen, 88, 88));             // in its rounded corner
        Assert.Equal(_red, At(seen, 70, 50));
        Assert.Equal(new(127, 0, 128), At(seen, 30, 50));   // half covered, though added first
        Assert.Equal(new(127, 127, 255), At(seen, 5, 50));
    }

    [Fact]
    public void Letters_have_an_outline_of_their_own_colour()
    {
        using var stage = new Stage();
        stage.Part<Screen>().Resize(64, 32);
        var field = new Texture(64, 1, TextureFormat.Single); // inside on the left, 8 pixels of falling distance, outside
        for (var x = 0; x < 64; x++) field.Pixels[x] = (byte)Math.Clamp(255 * (0.5 + (32 - x) / 16.0), 0, 255);
        var picture = Quad(_red, new(0, 0), new(64, 32), FlatClip.None, letters: field);
        for (var i = 0; i < 4; i++) picture.Vertices[i].Line = _blue;
        for (var i = 0; i < 4; i++) picture.Vertices[i].Outline = 5;
        stage.Part<Scenery>().Add(picture);

        var seen = Snapshot.Take(stage);

        Assert.Equal(_red, At(seen, 28, 16));
        Assert.Equal(_blue, At(seen, 34, 16));
        Assert.Equal(new(0, 0, 0), At(seen, 40, 16));
    }

    [Theory]
    [InlineData(64, 64)]
    [InlineData(71, 93)]
    public void A_picture_shown_small_is_the_mean_of_its_pixels_and_follows_their_changes(int width, int height)
    {
        using var stage = new Stage();
        stage.Part<Screen>().Resize(8, 8);
        var texture = new Texture(width, height) { Mipmaps = true };
        var pixels = MemoryMarshal.Cast<byte, Color32>(texture.Pixels.AsSpan());
        for (var i = 0; i < pixels.Length; i++) pixels[i] = i % width % 4 == 0 ? _red : _blue;
        stage.Part<Scenery>().Add(Quad(_white, new(0, 0), new(8, 8), FlatClip.None, picture: texture));
        Assert.Equal(new(64, 0, 192), At(Snapshot.Take(stage), 3, 1));

        pixels[(height / 2 * width)..].Fill(_white);
        texture.Touch(height / 2, height - height / 2);

        var seen = Snapshot.Take(stage);
        Assert.Equal([new(64, 0, 192), _white], new[] { At(seen, 3, 1), At(seen, 3, 6) }.OrderBy(color => color.G));
    }

    private static FlatPicture Quad(Color32 color, Vector2 min, Vector2 max, FlatClip clip, int order = 0, Texture? letters = null, Texture? picture = null)
    {
        FlatVertex Corner(float x, float y) => new()
        {
            Position = new(float.Lerp(min.X, max.X, x), float.Lerp(min.Y, max.Y, y)),
            Uv = new(x, 1 - y),
            Color = color,
            Outline = FlatVertex.Picture,
        };
        var quad = new FlatPicture { Vertices = [Corner(0, 0), Corner(0, 1), Corner(1, 1), Corner(1, 0)], VertexCount = 4, Indices = [0, 1, 2, 0, 2, 3], IndexCount = 6, Order = order };
        quad.Batches.Add(new(0, 6, picture, letters, null, clip));
        return quad;
    }

    /// <summary>Counted from the bottom left, like the picture's units.</summary>
    private static Color32 At(Texture picture, int x, int y)
    {
        var i = ((picture.Height - 1 - y) * picture.Width + x) * 4;
        return new(picture.Pixels[i], picture.Pixels[i + 1], picture.Pixels[i + 2], picture.Pixels[i + 3]);
    }
}
