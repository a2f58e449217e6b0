using System.Globalization;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;

namespace MAVRO.Engine.Tests.UI;

public sealed class ImageTests
{
    /// <summary>The columns of a sprite 100 wide with borders of 40, as their place and their part of the sprite in pixels.</summary>
    [Theory]
    [InlineData(300, ImageType.Sliced, 1, 0, "0-40:0-40 40-260:40-60 260-300:60-100")]
    [InlineData(300, ImageType.Simple, 1, 0, "0-300:0-100")]
    [InlineData(60, ImageType.Sliced, 1, 0, "0-30:0-40 30-60:60-100")]
    [InlineData(300, ImageType.Filled, 0.9f, 0, "0-40:0-40 40-260:40-60 260-270:60-70")]
    [InlineData(300, ImageType.Filled, 0.1f, 1, "270-300:70-100")]
    [InlineData(300, ImageType.Filled, 0, 0, "")]
    public void Sprites_keep_their_borders_however_wide_and_full(float width, ImageType type, float fill, int origin, string expected)
    {
        using var stage = new Stage();
        stage.Part<Screen>().Resize(1080, 1920);
        var canvas = Rect.Make("Canvas").SceneObject.Add<Canvas>().SceneObject;
        var image = Rect.Make("Image", canvas, new(width, 50)).SceneObject.Add<Image>();
        image.Sprite = new Sprite(new Texture(100, 50)) { Border = new(40, 0, 40, 0) };
        image.Type = type;
        image.FillAmount = fill;
        image.FillOrigin = origin;

        stage.RunFrame(0);

        var columns = new List<string>();
        var shape = canvas.Get<Canvas>()!.Picture;
        for (var i = 0; i < shape.VertexCount; i += 4)
        {
            var (low, high) = (shape.Vertices[i], shape.Vertices[i + 2]);
            columns.Add(string.Create(CultureInfo.InvariantCulture, $"{low.Position.X + width / 2:0.#}-{high.Position.X + width / 2:0.#}:{low.Uv.X * 100:0.#}-{high.Uv.X * 100:0.#}"));
        }
        Assert.Equal(expected, string.Join(' ', columns));
    }

    [Theory]
    [InlineData(0.5f, 128)]
    [InlineData(1.1f, 255)] // a movement that overshoots
    public void A_group_fades_what_it_holds(float alpha, int expected)
    {
        using var stage = new Stage();
        var canvas = Rect.Make("Canvas").SceneObject.Add<Canvas>();
        canvas.SceneObject.Add<CanvasGroup>().Alpha = alpha;
        Rect.Make("Image", canvas.SceneObject, new(50)).SceneObject.Add<Image>();
        stage.RunFrame(0);
        Assert.Equal(expected, canvas.Picture.Vertices[0].Color.A);
    }

    [Fact]
    public void Resting_screens_cost_no_garbage_and_send_nothing_new()
    {
        using var stage = new Stage();
        stage.Part<Screen>().Resize(1080, 1920);
        var library = new ContentLibrary();
        library.Add("screen", () => $"""<Rect> <Canvas /> <Rect Name="List"> <Grid Columns="10" /> {string.Concat(Enumerable.Range(0, 100).Select(i => $"""<Rect Name="N{i}"> <Image /> </Rect>"""))} </Rect> </Rect>""");
        var screen = library.Get<SceneObject>("screen").Copy();
        var picture = screen.Get<Canvas>()!.Picture;
        for (var i = 0; i < 3; i++) stage.RunFrame(1 / 60f);

        var (version, before) = (picture.Version, GC.GetAllocatedBytesForCurrentThread());
        for (var i = 0; i < 10; i++) stage.RunFrame(1 / 60f);
        Assert.Equal((version, before), (picture.Version, GC.GetAllocatedBytesForCurrentThread()));

        screen.GetBelow<Image>()!.Color = new(1, 0, 0);
        stage.RunFrame(1 / 60f);
        Assert.Equal((version + 1, 400, 1), (picture.Version, picture.VertexCount, picture.Batches.Count));
    }
}
