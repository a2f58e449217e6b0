/*
 * Checks how the guard and the dog follow the runner: their distance, their looks, and their
 * height when he jumps or leaves a roof. Most tests use a small pair made from markup, while the
 * one about looks copies the pursuers of the game's content. Pass drives both sides in lockstep,
 * the runner first and the pursuers after him, so that they react to where he is in that same
 * frame. _pursuers gives the place of the group, _look the height and visibility of what is drawn.
 */
using MAVRO.App.Scenes;
using MAVRO.Content;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Input;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Pursuit;
using MAVRO.Runner.Stumble;
using MAVRO.Track.Themes;

namespace MAVRO.Game.Tests.Runner;

public sealed class PursuitTests : IDisposable
{
    private static readonly DeathCause _edge = new(DeathCauseType.Boundary, null, HorizontalImpactType.Left, VerticalImpactType.Center, null);
    private readonly RunnerGround _ground = new();
    private readonly GuardAndDogBehaviour _pursuers;
    private readonly GuardAndDogGraphics _look;
    private readonly int _system;

    public PursuitTests()
    {
        _system = SystemProvider.Instance.Register(new Cast(_ground.Character));
        // The library outlives a single test, so the markup is added only by the first one that
        // comes here. Names with "#" point to objects inside the same markup.
        if (!GameContent.Library.Has("test/pursuit")) GameContent.Library.Add("test/pursuit", () => """
            <Object>
              <GuardAndDogBehaviour GuardAndDogGraphics="#Pair" RelativeGuardJumpHeight="0.3" />
              <Object Name="Pair">
                <GuardAndDogGraphics GuardAnimator="#Guard" DogAnimator="#Dog" />
                <Object Name="Guard"> <Animator /> </Object>
                <Object Name="Dog" Position="6 0 -4"> <Animator /> </Object>
              </Object>
            </Object>
            """);
        _pursuers = GameContent.Library.Get<GuardAndDogBehaviour>("test/pursuit").Copy();
        _look = _pursuers.SceneObject.GetBelow<GuardAndDogGraphics>()!;
        // The ground steps once before the pursuers are set up, so that they start from a runner
        // who has already been through a frame with them on the stage.
        _ground.Step();
        _pursuers.EnterRunSetup();
    }

    public void Dispose()
    {
        _ground.Dispose();
        SystemProvider.Instance.Unregister(_system);
    }

    /// <summary>
    /// Positive while they are behind him, measured along the track only.
    /// </summary>
    private float Distance => _ground.At.Z - _pursuers.Transform.Position.Z;

    /// <summary>
    /// Sixty frames make a second, so Pass(1 / 60f) is exactly one frame; the loops below use that
    /// to stop at the first frame that fits.
    /// </summary>
    private void Pass(float seconds)
    {
        for (var i = 0; i < seconds * 60; i++)
        {
            _ground.Step();
            _pursuers.UpdateMovement();
        }
    }

    [Fact]
    public void A_city_may_send_others()
    {
        if (!GameContent.Library.Has("test/elsewhere"))
            GameContent.Library.Add("test/elsewhere", () => """<ThemeConfig Theme="city/galewick" GuardMesh="models/bosun.glb" GuardAndDogMaterial="materials/hound" />""");
        var look = GameContent.Library.Get<SceneObject>("runner/pursuers").Copy().GetBelow<GuardAndDogGraphics>()!;
        // What is worn at first is read from the content rather than written down here, so the
        // test holds when the usual looks change. An empty theme must bring back just that.
        var usual = Worn();
        look.SetVisuals(GameContent.Library.Get<ThemeConfig>("test/elsewhere"));
        Assert.Equal("WardenBody:hound HoundBody:hound", Worn());
        look.SetVisuals(new());
        Assert.Equal(usual, Worn());

        string Worn()
        {
            // Only enabled renderers count. A part that stays switched on beside its replacement
            // would show up as an extra word.
            var shown = look.SceneObject.GetAllBelow<SkinnedRenderer>().FindAll(part => part.Enabled);
            return string.Join(' ', shown.ConvertAll(part => $"{part.SceneObject.Name}:{part.SharedMaterial!.Name}"));
        }
    }

    [Fact]
    public void They_fall_back_when_the_runner_is_well_and_close_in_when_he_stumbles()
    {
        // RunnerGround has already reset the stumble state. Starting it again makes the runner
        // count as having just stumbled, which is why the pursuers are 10 behind after one second
        // and drop to 30, out of sight, once it has passed.
        _ground.Character.Stumble.InitializeStumble();
        Pass(1);
        Assert.Equal((10, true), (MathF.Round(Distance), _look.IsVisible));
        Pass(6);
        Assert.Equal((30, false), (MathF.Round(Distance), _look.IsVisible));
        _ground.Character.Stumble.Stumble(_edge);
        Pass(1);
        Assert.Equal((10, true), (MathF.Round(Distance), _look.IsVisible));
        // The second stumble comes one second after the first and so is the end for him. The
        // pursuers must then stand where the catch animation wants them, which is his place moved
        // by StepBack.
        _ground.Character.Stumble.Stumble(_edge);
        Pass(1.2f);
        var thrownBack = GameContent.Library.Get<DeathAnimationSet>("runner/catches/collar").StepBack;
        Assert.InRange(Vector3.Distance(_ground.At + thrownBack, _pursuers.Transform.Position), 0, 0.1f);
    }

    [Fact]
    public void They_come_down_where_a_roof_ends()
    {
        // The roof reaches from -40 to 200 at height 28, and the runner is set down on it at 0.
        _ground.Obstacle("train", 0, -40, 17.4f, 28, 240);
        _ground.Motor.Teleport(new(0, 28, 0));
        Pass(1.4f);
        Assert.Equal(28, _look.Transform.Position.Y, 1f);
        while (_ground.At.Y > 1) Pass(1 / 60f);
        // They are behind him, so they get about nine more frames to reach the ground after he is
        // down.
        Pass(0.15f);
        Assert.Equal(0, _look.Transform.Position.Y, 1f);
    }

    [Theory]
    [InlineData(0.16f)]
    [InlineData(0.25f)]
    [InlineData(0.4f)]
    [InlineData(0.5f)]
    public void They_run_along_the_low_roof_he_jumped_onto(float early)
    {
        const float Top = 9.5f;
        // The roof begins as far behind the jump at 200 as he runs in that many seconds: at a
        // speed of 100, 0.25 would put its front at 225. The cases thus go from a late jump to an
        // early one.
        var front = 200 + early * _ground.Motor.ForwardSpeedTarget;
        _ground.Obstacle("platform", 0, front, 17.4f, Top, 300);
        while (_ground.At.Z < 200) Pass(1 / 60f);
        _ground.Press(Key.Up);
        while (_look.Transform.Position.Z < front + 5) Pass(1 / 60f);
        // Height is checked in each frame from 5 behind the front until he is 250 along a roof of
        // 300, so its far end plays no part. The range is 8.5 to 17.5: they may hop, but not sink
        // into the roof.
        for (; _ground.At.Z < front + 250; Pass(1 / 60f)) Assert.InRange(_look.Transform.Position.Y, Top - 1, Top + 8);
    }

    [Fact]
    public void They_jump_where_he_jumped()
    {
        Pass(0.5f);
        _ground.Press(Key.Up);
        // Zero means that they have not left the ground yet. The loop ends at the first frame
        // above 0.5, or after 40 frames, in which case the zero itself is compared and fails.
        var (jumpedAt, follows) = (_ground.At.Z, 0f);
        for (var i = 0; i < 40 && follows == 0; i++)
        {
            Pass(1 / 60f);
            if (_pursuers.Transform.Position.Y > 0.5f) follows = _pursuers.Transform.Position.Z;
        }
        Assert.Equal(jumpedAt, follows, 6f);
    }
}
