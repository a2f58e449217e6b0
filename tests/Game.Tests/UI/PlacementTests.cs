/*
 * Checks positions, sizes and pixels of laid out elements, from the safe area to a model drawn
 * into a picture. All tests use one stage made for the instance, which xUnit creates anew for each
 * case. The safe area comes from a static function, so it is remembered before a test replaces it
 * and put back in Dispose.
 */
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
using MAVRO.Engine.Window;
using MAVRO.UI.Common;
using MAVRO.UI.Controls;
using MAVRO.UI.Widgets;
using SDL;

namespace MAVRO.Game.Tests.UI;

/// <summary>Where things of the user interface end up, and how large.</summary>
public sealed class PlacementTests : IDisposable
{
    private readonly Func<Area> _safeAreaBefore = SafeAreaProvider.DeviceSafeArea;
    private readonly UIStage _ui = new();

    public void Dispose()
    {
        // The function goes back first, since the resize makes the provider ask for it again; the
        // stage must still be alive for that and is therefore disposed of last.
        SafeAreaProvider.DeviceSafeArea = _safeAreaBefore;
        _ui.Stage.Part<Screen>().Resize(1080, 1920); // the provider forgets the other area
        _ui.Dispose();
    }

    /// <summary>
    /// The safe area runs from 90 to 2190 of 2340, which gives 90 / 2340 = 0.0385 and 2190 / 2340 =
    /// 0.9359. Mirrored, the larger gap of 150 at the top applies to the bottom too: 150 / 2340 =
    /// 0.0641.
    /// </summary>
    [Theory]
    [InlineData("Anchor", 0.0385f)]
    [InlineData("AnchorMirrored", 0.0641f)]
    public void A_panel_keeps_to_the_safe_area(string anchoring, float bottom)
    {
        _ui.Stage.Part<Screen>().Resize(1080, 2340);
        SafeAreaProvider.DeviceSafeArea = () => Area.OfSize(new(0, 90), new(1080, 2100));

        var panel = (Rect)_ui.Show($"""<SafeAreaProvider /> <Rect> <SafeAreaAnchoring VerticalAnchoring="{anchoring}" /> </Rect>""").Children[0].Transform;

        Assert.Equal(bottom, panel.Anchors.Min.Y, 0.0001f);
        Assert.Equal(0.9359f, panel.Anchors.Max.Y, 0.0001f);
    }

    [Fact]
    public void A_wheel_brings_the_chosen_row_into_its_frame()
    {
        var wheel = _ui.Show("""
            <Rect Name="Wheel" Size="400 100"> <ScrollView Content="#Rows" /> <UIRecycleScrolling ScrollingSlotTemplate="#Slot" SafeZoneRectTransform="#Wheel" />
              <ScrollingSelector ScrollRect="#Wheel" RecycleScrolling="#Wheel" ElementsRoot="#Rows" SelectedElementFrame="#Wheel" EntryTemplate="#Row" />
              <Rect Name="Rows" Size="400 1000"> <Column /> </Rect>
              <Rect Name="Slot" Active="false"> <UIRecycleScrollingSlot LayoutElement="#Slot" /> <LayoutElement /> </Rect>
              <Rect Name="Row" Active="false"> <ScrollingSelectorElement LayoutElement="#Row" /> <LayoutElement PreferredHeight="100" /> </Rect>
            </Rect>
            """).GetBelow<ScrollingSelector>()!;
        _ = wheel.Setup(10, null, 3);
        _ui.Run();

        wheel.SnapToElement(3);
        _ui.Run(20);

        // Ten rows of 100 in a frame of 100 leave 900 to scroll. Row 3 begins 300 below the top,
        // and the position counts from 1 at the top down to 0.
        Assert.Equal(1 - 300 / 900f, wheel.ScrollRect.VerticalPosition, 0.001f);
        Assert.Equal(wheel.Transform.Position.Y, wheel.ScrollRect.Content!.SceneObject.Children[3].Transform.Position.Y, 0.01f);
    }

    /// <summary>
    /// The image covers -50 to 50 across and -25 to 25 in height. Two by two, it reaches right to
    /// 150 and down to -75, so 145 is covered and 155 is not, and nothing is added above 25.
    /// </summary>
    [Theory]
    [InlineData(145, -70, true)]
    [InlineData(155, -70, false)]
    [InlineData(-45, 30, false)]
    public void A_square_of_four_grows_to_the_right_and_down(int x, int y, bool isCovered)
    {
        _ui.Show("""<Rect Size="100 50"> <Image /> <SquareRepeatImageEffect /> </Rect>""");

        var seen = Snapshot.Take(_ui.Stage);

        // Rows of the picture run downwards while y points up, hence 960 - y; each pixel takes
        // four bytes, of which the first is read.
        Assert.Equal(isCovered, seen.Pixels[((960 - y) * seen.Width + 540 + x) * 4] == 255);
    }

    [Fact]
    public unsafe void A_model_that_is_drawn_once_has_a_square_picture_and_outlives_a_reset_of_the_driver()
    {
        using var window = new GameWindow(_ui.Stage, new() { Width = 108, Height = 192, Offscreen = true, FixedClock = true });
        var image = _ui.Show("""
            <Object Name="Eye"> <Camera LayerMask="0" /> <Object Name="Model" Position="0 0 5" Rotation="-90 0 0"> <GroundShadow /> </Object> </Object>
            <Rect Size="300 200"> <RenderImage Camera="#Eye" Target="#Model" RenderOneFrame="true" /> </Rect>
            """).GetBelow<RenderImage>()!;
        // Gives the single rendering the frames it may need before the first picture is taken.
        _ui.Run(RenderImage.RenderFrameCountTolerance);
        var before = Picture();
        // The picture is square although its element measures 300 by 200.
        Assert.Equal((256, 256), (image.Texture!.Width, image.Texture.Height));

        // Takes the graphics context away from this thread, so the window has to recover within
        // the next three frames, including the model that is otherwise drawn only once.
        SDL3.SDL_GL_MakeCurrent(null, null);
        for (var frame = 0; frame < 3; frame++) window.RunFrame();

        // Compares the files byte by byte, so a single differing pixel would fail.
        Assert.Equal(before, Picture());

        byte[] Picture()
        {
            var file = Path.GetTempFileName();
            window.TakePicture(file);
            var bytes = File.ReadAllBytes(file);
            File.Delete(file);
            return bytes;
        }
    }
}
