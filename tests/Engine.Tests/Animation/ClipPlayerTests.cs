using MAVRO.Engine.Animation;

namespace MAVRO.Engine.Tests.Animation;

public sealed class ClipPlayerTests : IDisposable
{
    private readonly Workbench _bench = new();

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void A_clip_moves_everything_that_content_can_name()
    {
        _bench.Content.Add("all", () => """
            <AnimationClip Length="1">
              <Tracks>
                <ClipTrack Of="Gauge.Value" Keys="0:0 1:10" Path="Linear" />
                <ClipTrack Of="Count" Keys="0:0 1:10" Path="Linear" />
                <ClipTrack Of="Lit" Keys="0:false 0.4:true" />
                <ClipTrack Of="Color" Keys="0:#FFFFFF 1:#000000" Path="Linear" />
                <ClipTrack Of="Shapes.blink" Keys="0:0 1:1" Path="Linear" />
                <ClipTrack Of="arm.Active" Keys="0:true 0.4:false" />
                <ClipTrack Of="arm.Rotation" Keys="0: 0 0 0, 1: 0 360 0" Path="Linear" />
                <ClipTrack Of="Scale" Keys="0: 1 1 1, 1: 3 3 3" Path="Linear" />
                <ClipTrack Of="leg.Scale" Keys="0: 1 1 1" />
              </Tracks>
              <Events> <ClipEvent At="0.5" Call="Tell" Argument="7" /> <ClipEvent At="0" Call="Ring" /> <ClipEvent At="1" Call="Show" Asset="clips" /> <ClipEvent At="0.1" Call="Nothing" /> </Events>
            </AnimationClip>
            """);
        var gauge = _bench.Make("<ClipPlayer Clip='all' />");
        _bench.Run(0.6f);

        var arm = gauge.SceneObject.Children[0];
        Assert.Equal((5f, 5, true, 0.5f), (gauge.Value, gauge.Count, gauge.Lit, gauge.Blink));
        Assert.Equal(0.5f, gauge.Color.G, 3);
        Assert.False(arm.Active);
        Assert.Equal(180, Math.Abs(arm.Transform.LocalAngles.Y), 2);
        Assert.Equal(2, gauge.Transform.LocalScale.X, 3);
        Assert.True(gauge.Changes > 0);

        _bench.Run(0.6f);
        Assert.Equal(["ring", "7", "clips"], gauge.Calls);
        Assert.Equal(10, gauge.Value);
        Assert.Equal(["all moves 'leg.Scale', but there is no such thing under thing(Copy)", "a clip calls 'Nothing', but no component here has such an [Authored] method"], _bench.Failures);
    }

    [Fact]
    public void Clips_play_one_after_another_and_stay_where_they_ended()
    {
        var gauge = _bench.Make("<ClipPlayer Clips='clips#Run, clips#Jump' PlaysAtOnce='false' Unscaled='true' />");
        var player = gauge.SceneObject.Get<ClipPlayer>()!;
        var ends = 0;
        player.Ended += () => ends++;
        _bench.Stage.Clock.Scale = 0;

        Assert.False(player.Play("Nonsense"));
        Assert.True(player.Play("Run"));
        player.Queue("Jump");
        _bench.Run(0.9f);
        Assert.Equal((10f, 0, 0.8f), (gauge.Value, ends, MathF.Round(player["Run"]!.Time, 4)));
        _bench.Run(0.4f);
        Assert.Equal((20f, 1), (gauge.Value, ends));
        _bench.Run(2);
        Assert.Equal((20f, 2, false), (gauge.Value, ends, player.IsPlaying));

        var state = player["Run"]!; // by hand
        (state.Enabled, state.NormalizedTime) = (true, 0.5f);
        player.Sample();
        Assert.Equal((10f, 0.5f), (gauge.Value, state.Time));
    }

    [Fact]
    public void A_loop_goes_on_after_weeks()
    {
        var state = _bench.Make("<ClipPlayer Clip='clips#Run' />").SceneObject.Get<ClipPlayer>()!["Run"]!;
        (state.Loops, state.Time) = (true, 3_000_000 * state.Length);
        _bench.Run(0.5f);
        Assert.Equal(0.4f, state.Time, 0.01f); // the first frame shows where it stood
    }

    [Fact]
    public void A_timeline_shows_each_track_its_object_and_the_time()
    {
        _bench.Content.Add("film", () => "<Timeline> <Tracks> <GaugeTrack> <Clips> <GaugeClip Start='0.5' Duration='1' Factor='10' /> </Clips> </GaugeTrack> </Tracks> </Timeline>");
        var gauge = _bench.Make("<TimelinePlayer Timeline='film' Bindings='#arm' />".Replace("#arm", "#"));
        _bench.Run(1.1f);
        Assert.Equal(5, gauge.Value, 3);
        _bench.Run(1);
        Assert.Equal((10f, false), (gauge.Value, gauge.SceneObject.Get<TimelinePlayer>()!.IsPlaying));
    }
}

public sealed class GaugeClip : TimelineClip { [Authored] public float Factor { get; private set; } }

public sealed class GaugeTrack : TimelineTrack
{
    protected override void Evaluate(EngineObject? bound, double time)
    {
        foreach (var clip in Clips)
            if (bound is Component c && c.SceneObject.Get<Gauge>() is { } gauge) gauge.Value = (float)clip.LocalTime(time) * ((GaugeClip)clip).Factor;
    }
}
