/*
 * Checks effects and players that change what is drawn over time: the snow strip with its map of
 * footprints, meshes that turn like pages, and pictures on a timeline. Objects are written as text
 * and go through Make, which puts them into the content library and hands back a copy. Time comes
 * from the stage, either as frames of a chosen length or as a time set on the player, so each
 * expected value can be worked out by hand.
 */
using MAVRO.Base.Clocks;
using MAVRO.Content;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
using MAVRO.Presentation.Menus;
using MAVRO.Presentation.Meshes;
using MAVRO.Presentation.ThemeEffects;

namespace MAVRO.Game.Tests.Presentation;

public sealed class ThemeEffectTests : IDisposable
{
    private readonly Stage _stage = new();
    private int _parts;

    /// <summary>
    /// Joined to the clock step, so VantorTime is read anew from the stage's clock as frames run,
    /// and a frame's chosen length reaches what asks it for the time.
    /// </summary>
    public ThemeEffectTests() => _stage.Join(FrameStep.Clock, () => VantorTime.Read(_stage.Clock));

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Two_pieces_of_snow_make_a_strip_that_keeps_its_trail()
    {
        var snow = Make("""
            <Object>
              <ThemeEffectTextureIndent RunOnly="false" SegmentSize="40" SegmentA="#A" SegmentB="#B" RendererSegmentA="#A" RendererSegmentB="#B" MaterialSegmentA="materials/city" MaterialSegmentB="materials/city" />
              <Object Name="A"> <MeshRenderer /> </Object> <Object Name="B"> <MeshRenderer /> </Object>
            </Object>
            """).Get<ThemeEffectTextureIndent>()!;
        // A is the first child and B the second, in the order of the text above.
        var (runner, a, b) = (new SceneObject("Runner").Transform, snow.SceneObject.Children[0].Transform, snow.SceneObject.Children[1].Transform);
        snow.Initialize(runner);
        runner.Position = new(0, 0, 5);
        snow.UpdateEffect();
        Assert.Equal((0, 40), (a.Position.Z, b.Position.Z));
        runner.Position = new(0, 0, 31);
        snow.UpdateEffect();
        // The runner has gone on from 5 to 31, so the piece behind is laid in front: A goes from 0
        // to 80, while B stays at 40 and keeps its trail.
        Assert.Equal((40, 40), (b.Position.Z, a.Position.Z - b.Position.Z));

        // The middle of a piece falls on pixel 8, 7 at full strength. Half a unit above it the
        // strength is half, and two units above it is zero, not negative.
        Assert.Equal((8, 7, 1), snow.GetPixelPosition(b.Position, b));
        Assert.Equal(0.5f, snow.GetPixelPosition(b.Position + new Vector3(0, 0.5f, 0), b).Intensity);
        Assert.Equal(0, snow.GetPixelPosition(b.Position + new Vector3(0, 2, 0), b).Intensity);
        // Twenty ahead is half of the 40 that a segment measures, the edge of the piece, and -1
        // says that the map has no such row.
        Assert.Equal(-1, snow.GetPixelPosition(b.Position + new Vector3(0, 0, 20), b).Y);
    }

    [Fact]
    public void Ground_is_pressed_bit_by_bit_up_to_the_edge_of_its_map()
    {
        var map = new IndentMap();
        map.Press(3, 2, 0.3f);
        map.Press(3, 2, 0.3f);
        // Outside the map, where a press has to pass without a fault.
        map.Press(-1, 2, 1);
        // Two presses of 0.3 add up to 0.6, and 0.6 of 255 is 153. Pixels lie row by row, so
        // column 3 of row 2 is at 3 + 2 * TextureSize.
        Assert.Equal((0.6f, 153), (map[3, 2], map.Texture.Pixels[3 + 2 * IndentMap.TextureSize]));
        map.PressDisc(0, 0, 8);
        // The radius is 8, its square 64. The edge at 8, 0 still counts, 5, 6 is inside with 61,
        // and 6, 6 is outside with 72.
        Assert.Equal((1, 1, 0), (map[8, 0], map[5, 6], map[6, 6]));
        map.Clear();
        Assert.True(map.Texture.Pixels.All(pixel => pixel == 0));
    }

    [Theory]
    [InlineData(MeshWrapMode.Loop, "0 1 1 0 0 1 1 0")]
    [InlineData(MeshWrapMode.PingPong, "0 1 1 1 1 0 0 0")]
    [InlineData(MeshWrapMode.Once, "0 1 1 2 2 2 2 2")]
    public void Meshes_turn_like_pages(MeshWrapMode mode, string pages)
    {
        var book = Make($"""<Object> <MeshRenderer /> <MeshFlipBook Target="#" Animate="true" LoopDuration="0.2" WrapMode="{mode}" Meshes="models/coin.glb, models/key.glb, models/tin.glb" /> </Object>""");
        string[] names = ["coin", "key", "tin"];
        var seen = new List<int>();
        for (var i = 0; i < 8; i++)
        {
            // A hair over a quarter of the loop, so no frame lands just before a page turns. The
            // expected pages agree with progress times 2, the last index, rounded down: two frames
            // make 0.5001, so 1.0002 and page 1. Past the end Loop starts over, PingPong goes back
            // and Once stays on page 2.
            _stage.RunFrame(0.05001f);
            seen.Add(Array.FindIndex(names, name => book.Get<MeshRenderer>()!.Mesh!.Name.Contains(name)));
        }
        Assert.Equal(pages, string.Join(' ', seen));
    }

    [Fact]
    public void A_storyboard_shows_each_picture_for_its_share()
    {
        var (image, frames) = (Rect.Make("Image").SceneObject.Add<RawImage>(), Enumerable.Range(0, 4).Select(_ => new Texture(1, 1)).ToArray());
        var track = new StoryboardTrack { Clips = [new StoryboardClip { Duration = 2, Frames = frames }] };
        var timeline = new Timeline();
        timeline.Tracks.Add(track);
        var player = image.SceneObject.Add<TimelinePlayer>();
        player.Timeline = timeline;
        player.Bindings.Add(image);
        // Four pictures in two seconds get half a second each: 1.4 is 2.8 shares in, so picture 2.
        // At 2 the clip is over, and the last picture stays.
        foreach (var (time, frame) in new[] { (0, 0), (0.6, 1), (1.4, 2), (2, 3) })
        {
            player.Time = time;
            player.Evaluate();
            Assert.Same(frames[frame], image.Texture);
        }
    }

    private SceneObject Make(string text)
    {
        // The test framework makes a new instance for each test, so the counter starts at 0 again.
        // The Guid keeps ids apart in the library, which outlives the instance.
        var id = $"tests/part{_parts++}_{Guid.NewGuid():N}";
        GameContent.Library.Add(id, () => text);
        return GameContent.Library.Get<SceneObject>(id).Copy();
    }
}
