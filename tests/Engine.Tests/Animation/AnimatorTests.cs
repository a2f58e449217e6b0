using System.Numerics;
using MAVRO.Engine.Animation;

namespace MAVRO.Engine.Tests.Animation;

public sealed class AnimatorTests : IDisposable
{
    private readonly Workbench _bench = new();
    private readonly Gauge _gauge;
    private readonly Animator _animator;

    public AnimatorTests()
    {
        _gauge = _bench.Make("<Animator Controller='graph' />");
        _animator = _gauge.SceneObject.Get<Animator>()!;
        _bench.Run(0.1f);
    }

    public void Dispose() => _bench.Dispose();

    /// <summary>Orders in the frame before each tenth of a second, and the state after it.</summary>
    [Theory]
    [InlineData("Jump|", "Jump Jump")]
    [InlineData("Falling|Jump|!Falling||", "Fall Fall Run Jump Jump")] // the trigger waits
    [InlineData("Roll,Jump||||||", "Roll Roll Roll Roll Roll Run Jump")] // one trigger after the other
    [InlineData("Roll|Roll|||||", "Roll Roll Roll Roll Roll Roll Run")] // begins anew
    [InlineData("Nonsense,Roll,-Roll|", "Run Run")]
    public void Parameters_lead_from_state_to_state(string orders, string states)
    {
        var seen = new List<string>();
        foreach (var frame in orders.Split('|'))
        {
            foreach (var order in frame.Split(',', StringSplitOptions.RemoveEmptyEntries))
            {
                if (order[0] == '-') _animator.ResetTrigger(order[1..]);
                else if (order.EndsWith("Falling")) _animator.SetBool("Falling", order[0] != '!');
                else _animator.SetTrigger(order);
            }
            _bench.Run(0.1f);
            seen.Add(_animator.GetState()!.Value.Name);
        }
        Assert.Equal(states, string.Join(' ', seen));
    }

    [Theory]
    [InlineData("transition")]
    [InlineData("fade")]
    [InlineData("play")]
    public void An_event_at_the_very_start_of_a_clip_comes_once_however_its_state_is_entered(string by)
    {
        _animator.SetClipEvents(_bench.Content.Get<AnimationClip>("clips#Jump"), [new() { At = 0, Call = "Tell", Argument = "7" }]);
        if (by == "transition") _animator.SetTrigger("Jump");
        else if (by == "fade") _animator.CrossFade("Jump", 0.2f);
        else _animator.Play("Jump");

        _bench.Run(0.1f);
        Assert.Equal(["7"], _gauge.Calls);
        _bench.Run(0.2f);
        Assert.Equal(["7"], _gauge.Calls);
    }

    [Fact]
    public void States_blend_and_what_nobody_moves_goes_back_to_rest()
    {
        _animator.SetTrigger("Jump");
        var shown = new List<float>();
        for (var i = 0; i < 6; i++)
        {
            _bench.Run(0.1f);
            shown.Add(MathF.Round(_gauge.Value, 2));
        }
        Assert.Equal([10, 12.5f, 15, 17.5f, 20, 20], shown);

        _animator.SetInt("Side", 0);
        _animator.Play("TripLeft");
        _bench.Run(0.1f);
        Assert.Equal(0, _gauge.Value);
    }

    [Theory]
    [InlineData(-1, 30)]
    [InlineData(0.25f, 32.5f)]
    [InlineData(2, 50)]
    [InlineData(9, 60)]
    public void A_parameter_chooses_between_clips(float mood, float value)
    {
        _animator.SetFloat("Mood", mood);
        _animator.Play("Idle");
        _bench.Run(0.1f);
        Assert.Equal(value, _gauge.Value, 3);
    }

    [Fact]
    public void Clips_that_show_together_call_once()
    {
        string[] clips = ["clips#Fall", "clips#Roll"];
        foreach (var (clip, number) in clips.Zip(["1", "2"]))
            _animator.SetClipEvents(_bench.Content.Get<AnimationClip>(clip), [new() { At = 0.25f, Call = "Tell", Argument = number }]);
        _animator.SetClipEvents(_bench.Content.Get<AnimationClip>("clips#Wave"), [new() { At = 0.25f, Call = "Tell", Argument = "3" }]); // a hand moves along
        _animator.SetLayerWeight(_animator.LayerIndex("Arms"), 1);
        foreach (var mood in new[] { 0.3f, 0.7f })
        {
            _animator.SetFloat("Mood", mood);
            _animator.Play("Idle");
            _animator.Play("Wave", _animator.LayerIndex("Arms"));
            _bench.Run(0.5f);
        }
        Assert.Equal(["1", "2"], _gauge.Calls);
    }

    [Fact]
    public void A_layer_lies_over_the_others_by_its_weight_and_moves_only_what_its_mask_holds()
    {
        var arm = _gauge.SceneObject.Children[0].Transform;
        Assert.Equal(0, arm.LocalPosition.Y);
        _animator.SetLayerWeight(_animator.LayerIndex("Arms"), 0.25f);
        _animator.SetLayerWeight(0, 0);
        _bench.Run(0.1f);
        Assert.Equal((2f, 10f, 1f), (arm.LocalPosition.Y, _gauge.Value, _animator.GetLayerWeight(0)));
    }

    [Theory]
    [InlineData("", 8)] // the arm goes on below
    [InlineData("Covers='true'", 4)]
    public void A_layer_that_covers_rests_what_its_clips_leave_alone(string words, float arm)
    {
        _bench.Content.Add("two", () => $"""
            <AnimatorGraph>
              <Layers>
                <AnimatorLayer Name="Base"> <States> <AnimatorState Name="Wave" Clips="clips#Wave" /> </States> </AnimatorLayer>
                <AnimatorLayer Name="Over" {words}> <States> <AnimatorState Name="Run" Clips="clips#Run" /> </States> </AnimatorLayer>
              </Layers>
            </AnimatorGraph>
            """);
        var gauge = _bench.Make("<Animator Controller='two' />", "covered");
        _bench.Run(0.1f);
        gauge.SceneObject.Get<Animator>()!.SetLayerWeight(1, 0.5f);
        _bench.Run(0.1f);
        Assert.Equal((arm, 50f), (gauge.SceneObject.Children[0].Transform.LocalPosition.Y, gauge.Value));
    }

    [Fact]
    public void Behaviours_hear_of_states_and_machines_and_may_steer()
    {
        _animator.SetTrigger("Trip"); // the machine's behaviour chooses the side, the one on the state sends us on
        _bench.Run(0.1f);
        Assert.Equal("TripRight", _animator.GetState()!.Value.Name);
        _animator.SetTrigger("Roll");
        _bench.Run(0.1f);
        Assert.Equal(["+machine", "+TripRight", "+Roll", "-TripRight", "-Roll", "-machine"], StateLog.Log);
        Assert.Equal("Run", _animator.GetState()!.Value.Name);
        Assert.Empty(_bench.Failures);
    }

    [Fact]
    public void Speed_follows_a_parameter_and_clips_call_when_their_time_has_come()
    {
        _animator.SetFloat("Pace", 2);
        _bench.Run(2);
        Assert.Equal(4, _animator.GetState()!.Value.Time, 3);
        Assert.Equal(4, _gauge.Calls.Count);

        _bench.Stage.Clock.Scale = 0;
        _bench.Run(1);
        Assert.Equal(4, _gauge.Calls.Count);
        _animator.Unscaled = true;
        _bench.Run(1);
        Assert.Equal(6, _gauge.Calls.Count);

        _animator.Advance(5_000_000); // weeks later, with one more call
        _bench.Run(1);
        Assert.Equal(9, _gauge.Calls.Count);
    }

    [Fact]
    public void Other_clips_for_the_same_graph_change_nothing_else()
    {
        _bench.Content.Add("other", () => "<AnimatorOverride Base='graph'> <Swaps> <ClipSwap Clip='clips#Jump' With='clips#Tired' /> </Swaps> </AnimatorOverride>");
        _animator.SetBool("Falling", true);
        _animator.SetTrigger("Jump");
        _animator.SetLayerWeight(1, 0.5f);
        var behaviours = _animator.GetBehaviours<StateLog>();

        _animator.Controller = _bench.Content.Get<AnimatorController>("other");
        _animator.SetBool("Falling", false);
        _bench.Run(0.6f);

        Assert.Equal((60f, 0.5f), (_gauge.Value, _animator.GetLayerWeight(1)));
        Assert.Equal(behaviours, _animator.GetBehaviours<StateLog>());
        Assert.NotNull(_animator.Controller.FindClip("Tired"));
        Assert.Null(_animator.Controller.FindClip("Jump"));
    }

    [Fact]
    public void Switched_off_with_its_object_it_begins_anew_but_alone_it_only_waits()
    {
        _animator.SetBool("Falling", true);
        _bench.Run(0.3f);
        _animator.Enabled = false;
        _gauge.Value = 7;
        _bench.Run(0.3f);
        Assert.Equal((7f, "Fall"), (_gauge.Value, _animator.GetState()!.Value.Name));

        _animator.Enabled = true;
        _gauge.SceneObject.Active = false;
        _gauge.SceneObject.Active = true;
        Assert.Null(_animator.GetState());
        Assert.True(_animator.GetBool("Falling"));
    }

    [Theory]
    [InlineData("To=\"Roll\"", "To=\"Rol\"", "a transition names 'Rol', but the layer Base has no such state: did you mean Roll?")]
    [InlineData("When=\"Trip\"", "When=\"Tripp\"", "the way to Trip asks for a parameter 'Tripp', but there is none: did you mean Trip?")]
    [InlineData("Side = 1", "Side is 1", "the way to TripRight has the condition 'Side is 1': write Name, !Name, Name = 2, Name != 2, Name above 2 or Name below 2")]
    public void A_wrong_name_in_a_graph_is_named(string right, string wrong, string advice)
    {
        _bench.Content.Add("broken", () => Workbench.Graph.Replace(right, wrong));
        Assert.Equal($"broken.xml:1: {advice}", Assert.Throws<ContentException>(() => _bench.Content.Get<AnimatorGraph>("broken")).Message);
    }

    [Fact]
    public void A_crowd_runs_without_garbage()
    {
        for (var i = 0; i < 10; i++) _gauge.SceneObject.Copy();
        void Play()
        {
            _animator.SetTrigger("Jump");
            _bench.Run(3);
            _animator.Play("Run");
        }
        Play();
        var before = GC.GetAllocatedBytesForCurrentThread();
        Play();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void One_clip_can_play_in_place_of_the_graph()
    {
        var direct = _animator.PlayDirectly(_bench.Content.Get<AnimationClip>("clips#Tired"));
        _bench.Run(2);
        Assert.Equal((60f, 2.0), (_gauge.Value, Math.Round(direct.Time, 3)));
        direct.Stop();
        _bench.Run(0.1f);
        Assert.Equal(10, _gauge.Value);
    }

    [Fact]
    public void Bones_stand_where_the_skeleton_rests_and_a_clip_turns_them()
    {
        var turned = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI / 2);
        var rig = new SceneObject("model").Add<Rig>();
        rig.Skeleton = new([new("hips", -1, new(0, 4, 0), Quaternion.Identity, new(2)), new("head", 0, new(0, 1, 0), turned, Vector3.One)]);
        var clip = new AnimationClip { Tracks = { ClipTrack.Rotation("hips", [0, 1], [Quaternion.Identity, turned]), ClipTrack.Scale("tail", [0], [Vector3.One]) } };

        Assert.Equal(new(0, 6, 0), rig.Pose()[1].Translation);
        rig.SceneObject.Pose(clip, 1);
        Assert.True(Vector3.Distance(new(-2, 4, 0), rig.Pose()[1].Translation) < 0.0001f);
        Assert.True(Vector3.Distance(rig.Bones[1].Position, rig.Pose()[1].Translation) < 0.0001f);
        Assert.Empty(_bench.Failures);
    }

    [Fact]
    public void Content_can_hang_things_on_bones()
    {
        var turned = Rotation.FromAngles(new(90, 30, 20));
        var skeleton = new Skeleton([new("Root", -1, default, Quaternion.Identity, Vector3.One), new("hand", 0, new(0, 1.5f, 0), turned, new(2))]);
        _bench.Content.Importers[".bones"] = (_, _) => new Model(skeleton);
        _bench.Content.Notations["Bones"] = new BoneNotation(_bench.Content).Expand;
        var folder = Directory.CreateTempSubdirectory();
        File.WriteAllText(Path.Combine(folder.FullName, "juno.bones"), "");
        _bench.Content.AddFolder(folder.FullName);
        _bench.Content.Add("juno", () => "<Object> <Rig Skeleton='juno.bones#skeleton' /> <Bones Of='juno.bones'> <Object Name='torch' In='hand' /> </Bones> </Object>");

        var rig = _bench.Content.Get<Rig>("juno").Copy();
        folder.Delete(true);
        Assert.Equal("torch", rig.Bones[1].SceneObject.Children[0].Name);
        Assert.Equal(1, rig.SceneObject.Children.Count);
        Assert.True(Math.Abs(Quaternion.Dot(turned, rig.Bones[1].LocalRotation)) > 0.99999f);
    }

    private sealed class Model(Skeleton skeleton) : DataAsset, IPartedAsset
    {
        public IEnumerable<string> PartNames => ["skeleton"];
        public DataAsset? Part(string name) => skeleton;
    }
}
