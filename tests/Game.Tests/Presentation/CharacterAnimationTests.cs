/*
 * Tests how character animation answers to parameters, outfits and clip events. Most tests steer
 * the animator of one copied character and advance the stage in frames of a sixtieth of a second,
 * then read its state, its bones or the events it announced. Events arrive in _heard by two
 * routes, the character's own callback and the listener interface that this class implements. The
 * gadget test compares assets only and runs no frames.
 */
using MAVRO.Content;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Drawing;
using MAVRO.Presentation.Animation;
using MAVRO.Presentation.Characters;

namespace MAVRO.Game.Tests.Presentation;

public sealed class CharacterAnimationTests : IDisposable, ICharacterAnimationEventListener
{
    private readonly Stage _stage = new();
    private readonly List<string> _heard = [];
    private readonly CharacterGraphics _character;

    public CharacterAnimationTests()
    {
        // Turns an error inside a stage object into a failed test that names the object.
        _stage.Failed = (owner, e) => Assert.Fail($"{owner}: {e}");
        _character = GameContent.Library.Get<CharacterGraphics>("characters/model").Copy();
        _character.OnAnimationEventTriggered.Add(type => _heard.Add(type.Name));
    }

    public void Dispose() => _stage.Dispose();

    void ICharacterAnimationEventListener.OnEventTriggered(CharacterAnimationEventType eventType) => _heard.Add(eventType.Name);

    /// <summary>What code tells the animator, 17 frames apart, and the states it is in before the next word.</summary>
    [Theory]
    [InlineData("RunStart . . . LaneChangeLeft Roll . .", "Start Start Start Run LaneLeft Roll Roll Run")]
    [InlineData("ForceRun Roll LaneChangeLeft . .", "Run Roll LaneLeft Run Run")]
    [InlineData("ForceRun Jump+Jumping +Falling -Jumping-Falling .", "Run Jump Fall Run Run")]
    [InlineData("ForceRun Jump+Jumping Roll+Falling . -Jumping-Falling .", "Run Jump Dive Dive Roll Roll")]
    [InlineData("ForceRun Die . . . . . . . Reset", "Run CrashFront CrashFront CrashFront CrashFront CrashFront CrashFront CrashFront CrashFront Idle")]
    [InlineData("ForceRun Die . RunStart,Roll . . .", "Run CrashFront CrashFront Roll Roll Run Run")]
    [InlineData("ForceRun StumbleHorizontalHit=4,Stumble . . .", "Run StumbleRight StumbleRight Run Run")]
    public void The_run_character_does_what_it_is_told(string orders, string states)
    {
        var seen = new List<string>();
        // Spaces part the steps, and within a step commas, plus and minus part the words:
        // "Jump+Jumping" becomes the trigger Jump and then the bool Jumping set to true. Words are
        // applied from left to right, so "StumbleHorizontalHit=4,Stumble" has its number in place
        // before the trigger that uses it. A dot is passed on as a trigger of that name, and the
        // expected states count on it changing nothing.
        foreach (var order in orders.Split(' '))
        {
            foreach (var word in order.Replace("+", ",+").Replace("-", ",-").Split(',', StringSplitOptions.RemoveEmptyEntries))
            {
                if (word[0] is '+' or '-') _character.Animator.SetBool(word[1..], word[0] == '+');
                else if (word.Split('=') is [var name, var number]) _character.Animator.SetInt(name, int.Parse(number));
                else _character.Animator.SetTrigger(word);
            }
            // 17 frames are about 0.28 seconds, and the state is read at the end of them, so a
            // shorter one in between goes unseen.
            for (var i = 0; i < 17; i++) _stage.RunFrame(1 / 60f);
            seen.Add(_character.Animator.GetState()!.Value.Name);
        }
        // Variants of a move count as the move itself, so the rows hold whichever variant was
        // played.
        Assert.Equal(states, string.Join(' ', seen).Replace("JumpTucked", "Jump").Replace("Slide", "Roll").Replace("IdleGadget", "Idle").Replace("IdleLook", "Idle"));
    }

    [Theory]
    [InlineData("pellor")]
    [InlineData("bram")]
    [InlineData("petra")]
    public void Every_roll_says_when_it_is_over_whatever_legs_roll(string character)
    {
        var outfit = GameContent.Library.Get<OutfitRunConfig>($"outfits/{character}_default_run");
        // The outfit goes on first, then its run clips, and only then is the animator initialized,
        // so that it starts with the clips of this outfit.
        outfit.ApplyToCharacter(_character, useOutfitAnimator: true, spawnProps: true);
        _character.UseRunAnimations(outfit.RunAnimator);
        _character.InitializeAnimator();
        // Two rolls begin one second apart, at frames 0 and 60, and two seconds are run. Exactly
        // two entries means each roll reported its end once and nothing else was announced.
        for (var i = 0; i < 120; i++)
        {
            if (i % 60 == 0) _character.Animator.SetTrigger("Roll");
            _stage.RunFrame(1 / 60f);
        }
        Assert.Equal(["RollFinished", "RollFinished"], _heard);
    }

    [Fact]
    public void The_hand_with_the_magnet_stays_closed_while_the_other_opens()
    {
        _character.Animator.SetBool("HasMagnet", true);
        _character.Animator.SetBool("Falling", true);
        _character.Animator.SetTrigger("ForceRun");
        for (var i = 0; i < 60; i++) _stage.RunFrame(1 / 60f);
        // A closed hand brings the fingers nearer to the wrist, so the left distance has to be at
        // least a tenth shorter than the right.
        Assert.True(Reach("L") < Reach("R") * 0.9f, $"left {Reach("L")}, right {Reach("R")}");

        float Reach(string side) => Vector3.Distance(Bone($"hand_{side}").Position, Bone($"fingers2_{side}").Position);
        // Single throws if the rig has no bone of that name or more than one, so a renamed bone
        // shows up here rather than as a wrong distance.
        Transform Bone(string name) => _character.SceneObject.Get<Rig>()!.Bones.ToArray().Single(bone => bone.SceneObject.Name == name);
    }

    /// <summary>With another's clips a gadget would float beside the hands.</summary>
    [Fact]
    public void Every_gadget_comes_with_the_clips_that_move_it()
    {
        var outfits = GameContent.Library.Ids.Where(id => id.StartsWith("outfits/") && id.EndsWith("_run") && !id.Contains("silhouette")).ToList();
        // Without this, a change of naming could empty the list and the loop below would pass
        // having checked nothing.
        Assert.NotEmpty(outfits);
        foreach (var id in outfits)
        {
            // The character is the second part of the id: "outfits/pellor_default_run" splits into
            // outfits, pellor, default and run, and leads to models/gadget_pellor.glb.
            var (outfit, model) = (GameContent.Library.Get<OutfitRunConfig>(id), $"models/gadget_{id.Split('/', '_')[1]}.glb");
            Assert.Same(GameContent.Library.Get<Mesh>($"{model}#mesh_gadget"), outfit.IdleGadgetTemplate!.Get<SkinnedRenderer>()!.Mesh);
            // An outfit without an animator of its own plays the character's standard clips, so
            // those must then be the ones from its gadget model.
            foreach (var clip in (string[])["play", "wait", "greet"])
                Assert.Same(GameContent.Library.Get<AnimationClip>($"{model}#{clip}"), (outfit.RunAnimator ?? _character.Animator.Controller!).FindClip(clip));
        }
    }

    /// <summary>A clip with moments at a fifth and at four fifths: the times it is asked at, and how many moments it has announced by then.</summary>
    [Theory]
    [InlineData(true, 1, "0.1 0.3 0.7 0.9 1.1 1.3 1.9", "0 1 1 2 2 3 4")]
    [InlineData(true, 0.5f, "0.3 0.9", "0 0")]
    [InlineData(false, 1, "0.9 1.2 1.9", "2 2 2")]
    public void Moments_of_a_clip_come_once_a_round(bool loops, float weight, string times, string heard)
    {
        var (early, late) = (new CharacterAnimationEventType { Name = "early" }, new CharacterAnimationEventType { Name = "late" });
        // The late event is listed first, so the result must not hinge on the order in which
        // events are given.
        var events = new AnimationClipEventInfo { Clip = new() { Loops = loops }, Events = [new() { Time = 0.8f, EventType = late }, new() { Time = 0.2f, EventType = early }] };
        events.Initialize(debug: false);
        // Times count rounds of the clip, so 1.3 is 0.3 into the second round and brings the early
        // event again, the third in all. Without looping nothing comes after the first round, and
        // at half weight nothing is announced. The query is lazy and calls Update as it is read,
        // so it may be enumerated only once, by the Join below.
        var counts = times.Split(' ').Select(time =>
        {
            events.Update(float.Parse(time, System.Globalization.CultureInfo.InvariantCulture), this, weight, isStateExit: false);
            return _heard.Count;
        });
        Assert.Equal(heard, string.Join(' ', counts));
    }
}
