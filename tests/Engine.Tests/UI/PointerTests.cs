using System.Numerics;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Input;
using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Controls;
using MAVRO.Engine.UI.Pointers;

namespace MAVRO.Engine.Tests.UI;

public sealed class PointerTests
{
    private readonly List<string> _heard = [];

    [Fact]
    public void A_finger_enters_presses_clicks_and_leaves_what_lies_in_front()
    {
        using var stage = MakeStage();
        var canvas = MakeCanvas("Canvas");
        MakeTarget("Behind", canvas, new(600, 600));
        var button = MakeTarget("Button", canvas, new(200, 200));
        Rect.Make("Icon", button, new(50, 50)).SceneObject.Add<Image>(); // no handler of its own
        MakeTarget("Glass", canvas, new(600, 600)).Get<Image>()!.TakesPointer = false;
        stage.RunFrame(0);

        Touch(stage, PointerPhase.Down, 540, 960);
        Touch(stage, PointerPhase.Up, 545, 960);
        Assert.Equal(["Button enter", "Button down", "Button up", "Button click", "Button leave"], _heard);

        _heard.Clear();
        Touch(stage, PointerPhase.Down, 540, 960);
        Touch(stage, PointerPhase.Move, 540, 760);
        Touch(stage, PointerPhase.Up, 540, 760);
        Assert.Equal(["Button enter", "Button down", "Button leave", "Behind enter", "Button up", "Behind leave"], _heard);

        _heard.Clear();
        button.Destroy();
        Touch(stage, PointerPhase.Down, 540, 960);
        Assert.Equal(["Behind enter", "Behind down"], _heard);
    }

    [Fact]
    public void Canvases_are_met_by_camera_depth_then_order()
    {
        using var stage = MakeStage();
        var (low, high) = (MakeCamera(1), MakeCamera(2));
        foreach (var (name, camera, order) in new[] { ("high", high, 0), ("low", low, 5), ("above", null, 1), ("top", (Camera?)null, 2) })
        {
            var canvas = MakeCanvas(name);
            (canvas.Get<Canvas>()!.Camera, canvas.Get<Canvas>()!.Order) = (camera, order);
            MakeTarget(name, canvas, new(300, 300));
        }
        stage.RunFrame(0);

        for (var i = 0; i < 4; i++)
        {
            Touch(stage, PointerPhase.Down, 540, 960);
            Touch(stage, PointerPhase.Cancel, 540, 960);
            var left = stage.Root.GetAllBelow<PointerProbe>().Find(probe => _heard.FindLast(line => line.EndsWith("leave")) == $"{probe.Name} leave");
            left!.SceneObject.Destroy();
        }
        Assert.Equal(["top down", "above down", "high down", "low down"], _heard.FindAll(line => line.EndsWith("down")));
    }

    [Theory]
    [InlineData(960, true, false)] // through the hole
    [InlineData(1250, true, true)]
    [InlineData(1400, false, true)]
    [InlineData(1500, false, false)] // beyond the mask
    public void Masks_cut_what_pointers_meet(float y, bool hasHole, bool isMet)
    {
        using var stage = MakeStage();
        var canvas = MakeCanvas("Canvas");
        var mask = Rect.Make("Mask", canvas, new(1080, 1000)).SceneObject;
        mask.Add<RectMask>();
        var dim = MakeTarget("Dim", mask, new(1080, 1920));
        if (hasHole) dim.Add<HoleMask>().Hole = Rect.Make("Hole", canvas, new(300, 300));
        stage.RunFrame(0);

        Touch(stage, PointerPhase.Down, 540, y);

        Assert.Equal(isMet, _heard.Contains("Dim down"));
    }

    [Fact]
    public void A_list_follows_the_finger_glides_on_and_springs_back()
    {
        using var stage = MakeStage();
        var canvas = MakeCanvas("Canvas");
        var view = Rect.Make("View", canvas, new(400, 400));
        var scroll = view.SceneObject.Add<ScrollView>();
        scroll.Content = Rect.Make("Content", view.SceneObject, new(400, 1400));
        var button = MakeTarget("Button", scroll.Content.SceneObject, new(400, 1400));
        var reports = 0;
        scroll.ValueChanged += _ => reports++;
        scroll.VerticalPosition = 1;
        stage.RunFrame(1 / 60f);
        Assert.Equal((1f, -500f, 1), (scroll.VerticalPosition, scroll.Content.AnchoredPosition.Y, reports));

        Touch(stage, PointerPhase.Down, 540, 900);
        for (var y = 920; y <= 1100; y += 20) Touch(stage, PointerPhase.Move, 540, y);
        Assert.Equal(-320, scroll.Content.AnchoredPosition.Y, 1f);
        Touch(stage, PointerPhase.Up, 540, 1100);
        Assert.DoesNotContain("Button click", _heard);
        Assert.True(scroll.Velocity.Y > 500);

        Run(stage, 300);
        Assert.Equal(0, scroll.Velocity.Y);
        Assert.InRange(scroll.VerticalPosition, 0, 0.7f);

        var before = reports;
        Run(stage, 5);
        Assert.Equal(before, reports);

        scroll.VerticalPosition = 0;
        Touch(stage, PointerPhase.Down, 540, 900);
        for (var y = 920; y <= 1300; y += 20) Touch(stage, PointerPhase.Move, 540, y);
        Assert.InRange(scroll.Content.AnchoredPosition.Y, 550, 700); // it gives way, but less than the finger moved
        Touch(stage, PointerPhase.Up, 540, 1300);
        Run(stage, 120);
        Assert.Equal(500, scroll.Content.AnchoredPosition.Y, 0.01f);

        Touch(stage, PointerPhase.Down, 540, 900);
        Touch(stage, PointerPhase.Move, 540, 860);
        scroll.VerticalPosition = 0.5f; // somebody leads it on: it doesn't jump back under the finger
        Touch(stage, PointerPhase.Move, 540, 870);
        Assert.Equal(10, scroll.Content.AnchoredPosition.Y, 0.01f);
    }

    [Fact]
    public void A_slider_goes_where_it_is_dragged()
    {
        using var stage = MakeStage();
        var track = Rect.Make("Track", MakeCanvas("Canvas"), new(500, 80));
        track.SceneObject.Add<Image>();
        var slider = track.SceneObject.Add<Slider>();
        slider.Handle = Rect.Make("Handle", track.SceneObject, new(80, 80));
        (slider.Max, slider.Min, slider.WholeNumbers) = (20, 10, true);
        var values = new List<float>();
        slider.ValueChanged += values.Add;
        stage.RunFrame(0);

        Touch(stage, PointerPhase.Down, 540, 960);
        Touch(stage, PointerPhase.Move, 640, 1200);
        Touch(stage, PointerPhase.Move, 2000, 960);
        Touch(stage, PointerPhase.Up, 2000, 960);

        Assert.Equal([15, 17, 20], values);
        Assert.Equal(new Vector3(250, 0, 0), slider.Handle.LocalPosition);
    }

    private static Stage MakeStage()
    {
        var stage = new Stage();
        stage.Part<Screen>().Resize(1080, 1920);
        return stage;
    }

    private static SceneObject MakeCanvas(string name) => Rect.Make(name).SceneObject.Add<Canvas>().SceneObject;

    private static Camera MakeCamera(int depth)
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        (camera.Depth, camera.Orthographic) = (depth, true);
        return camera;
    }

    private SceneObject MakeTarget(string name, SceneObject parent, Vector2 size)
    {
        var target = Rect.Make(name, parent, size).SceneObject;
        target.Add<Image>();
        target.Add<PointerProbe>().Heard = _heard;
        return target;
    }

    private static void Touch(Stage stage, PointerPhase phase, float x, float y)
    {
        stage.Part<InputEvents>().Send(new PointerEvent(1, phase, new(x, y), 0));
        stage.RunFrame(1 / 60f);
    }

    private static void Run(Stage stage, int frames)
    {
        for (var i = 0; i < frames; i++) stage.RunFrame(1 / 60f);
    }

    private sealed class PointerProbe : Component, IPointerDown, IPointerUp, IPointerClick, IPointerHover
    {
        public List<string> Heard { get; set; } = [];

        public void OnPointerDown(PointerData pointer) => Heard.Add($"{Name} down");
        public void OnPointerUp(PointerData pointer) => Heard.Add($"{Name} up");
        public void OnPointerClick(PointerData pointer) => Heard.Add($"{Name} click");
        public void OnPointerEnter(PointerData pointer) => Heard.Add($"{Name} enter");
        public void OnPointerLeave(PointerData pointer) => Heard.Add($"{Name} leave");
    }
}
