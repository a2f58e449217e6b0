using MAVRO.Engine.Drawing;
using MAVRO.Engine.Drawing.Effects;
using MAVRO.Engine.Window;

namespace MAVRO.Engine.Tests.Drawing;

public sealed class EffectsTests
{
    private const float Frame = 1 / 60f;

    [Fact]
    public void A_burst_lives_its_time_and_tells_when_the_last_particle_is_gone()
    {
        using var stage = new Stage();
        var system = Add<ParticleSystem>("Sparks");
        system.Rate = 0;
        system.Loops = false;
        system.Duration = 0.1f;
        system.Life = new(0.5f, 0.5f);
        system.Bursts.Add(new() { Count = 20 });
        var stopped = 0;
        system.Stopped += () => stopped++;

        for (var round = 1; round <= 2; round++)
        {
            system.Replay();
            Assert.Equal(20, system.Count);
            Run(stage, 0.4f);
            Assert.True(system.IsPlaying);
            Run(stage, 0.2f);
            Assert.Equal((false, 0, round), (system.IsPlaying, system.Count, stopped));
        }
    }

    [Fact]
    public void Stopping_lets_the_living_finish_and_reaches_the_systems_below()
    {
        using var stage = new Stage();
        var whole = Add<ParticleSystem>("Dust");
        var part = new SceneObject("Stones", whole.SceneObject).Add<ParticleSystem>();
        Run(stage, 0.5f);
        whole.Stop();
        var left = part.Count;
        Assert.True(left > 0);
        Run(stage, 0.1f);
        Assert.Equal(left, part.Count);
        whole.Clear();
        Assert.Equal(0, part.Count);
    }

    [Fact]
    public void What_flies_straight_past_the_lens_is_drawn_out_too()
    {
        using var stage = new Stage();
        stage.Part<Screen>().Resize(64, 64);
        Add<Camera>("Camera");
        var line = Add<ParticleSystem>("Line");
        (line.Transform.Position, line.Transform.LocalAngles) = (new(6, 0, 20), new(-90, 0, 0));
        (line.Shape, line.Rate, line.StartSpeed) = (ParticleShape.Point, 0, new(10, 10));
        line.Bursts.Add(new() { Count = 1 });
        line.Replay();
        stage.RunFrame(Frame);

        var dot = Snapshot.Take(stage).Pixels;
        line.Stretch = 1;
        Assert.NotEqual(dot, Snapshot.Take(stage).Pixels);
    }

    /// <summary>What stays behind in the world moves with it when the world returns to its origin: the picture is the same before and after.</summary>
    [Fact]
    public void A_shift_of_the_world_is_not_seen()
    {
        using var stage = new Stage();
        stage.Part<Screen>().Resize(64, 64);
        var camera = Add<Camera>("Camera");
        var ribbon = Add<TrailRenderer>("Ribbon");
        var dust = Add<ParticleSystem>("Dust");
        ribbon.Width = new(4, 4);
        ribbon.Time = 5;
        dust.InWorld = true;
        dust.Rate = 100;
        dust.StartSpeed = new(1, 1);
        for (var i = 0; i < 20; i++)
        {
            ribbon.Transform.Position = dust.Transform.Position = new(i - 10, 0, 1020);
            stage.RunFrame(Frame);
        }
        camera.Transform.Position = new(0, 0, 1000);

        var before = Snapshot.Take(stage).Pixels;
        stage.ShiftWorld(new(0, 0, -1000));
        Assert.Contains(before, value => value is > 0 and < 255);
        Assert.Equal(before, Snapshot.Take(stage).Pixels);
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 255)]
    public void An_effect_lies_under_or_over_the_pictures_of_its_camera(bool over, int red)
    {
        using var stage = new Stage();
        stage.Part<Screen>().Resize(20, 20);
        var camera = Add<Camera>("Camera");
        var spot = Add<ParticleSystem>("Spot");
        spot.Transform.Position = new(0, 0, 10);
        spot.OverPictures = over;
        spot.Shape = ParticleShape.Point;
        spot.StartSpeed = default;
        spot.StartSize = new(50, 50);
        spot.StartColor = new(1, 0, 0);
        spot.Rate = 60;
        var panel = new FlatPicture { Camera = camera, Vertices = new FlatVertex[3], VertexCount = 3, Indices = [0, 1, 2], IndexCount = 3 };
        for (var i = 0; i < 3; i++) panel.Vertices[i] = new() { Position = new(i == 1 ? 0 : i * 40, i == 1 ? 40 : 0), Color = new(0, 0, 255), Outline = FlatVertex.Picture };
        panel.Batches.Add(new(0, 3, null, null, null, FlatClip.None));
        stage.Part<Scenery>().Add(panel);

        Run(stage, 0.1f);
        Assert.Equal(red, Snapshot.Take(stage).Pixels[(10 * 20 + 10) * 4]);
    }

    private static T Add<T>(string name) where T : Component, new() => new SceneObject(name).Add<T>();

    private static void Run(Stage stage, float seconds)
    {
        for (var i = 0; i < seconds / Frame; i++) stage.RunFrame(Frame);
    }
}
