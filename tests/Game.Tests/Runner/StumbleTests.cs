/*
 * Tests what hits do to the runner and which gestures the input makes of fingers and keys. Both
 * tests play a script on a fresh RunnerGround: the first applies one act to the stumble state per
 * second and compares the ground's story, the second sends one pointer or key event per frame and
 * compares the gestures heard. Neither puts an obstacle in the way, so every hit comes from the
 * script.
 */
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Input;
using MAVRO.Engine.UI;
using MAVRO.Events.Variables;
using MAVRO.Runner.Input;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Stumble;
using MAVRO.UI.Controls;

namespace MAVRO.Game.Tests.Runner;

public sealed class StumbleTests
{
    private static readonly DeathCause _wall = new(DeathCauseType.Boundary, null, HorizontalImpactType.Left, VerticalImpactType.Center, null);

    /// <summary>What happens to a runner who is well, and what the game hears. Each "." is a second.</summary>
    public static TheoryData<string, Action<CharacterStumble>[], string> Fates => new()
    {
        { "One stumble passes", [s => s.Stumble(_wall), _ => { }, _ => { }, _ => { }, _ => { }, _ => { }, s => s.Stumble(_wall)], "stumble . . . . . . stumble ." },
        { "Two soon after each other are the end", [s => s.Stumble(_wall), s => s.Stumble(_wall)], "stumble . stumble dead ." },
        { "The first seconds count as a stumble", [s => s.InitializeStumble(), s => s.Stumble(_wall)], ". stumble dead ." },
        { "Nothing hurts the invincible, and it ends well", [s => { s.Stumble(_wall); s.AddInvincibilityOwner("pogo"); s.Stumble(_wall); s.Kill(_wall); }, s => { s.RemoveInvincibilityOwner("pogo"); s.Stumble(_wall); }], "stumble . stumble ." },
        { "A board takes the blow", [s => { s.SetAutoRevive("board", true); s.Kill(_wall); s.SetAutoRevive("board", false); s.Stumble(_wall); }, _ => { }, s => s.Kill(_wall)], ". . dead ." },
        { "Dead is dead", [s => s.Kill(_wall), s => s.Kill(_wall)], "dead . ." },
    };

    /// <summary>
    /// Some fates show more than their names say. Two stumbles a second apart are deadly, yet with
    /// invincibility between them they are not, so the earlier stumble is forgotten by then. In the
    /// fate with the board, the stumble right after the blow leaves no word although the board is
    /// already gone, so the runner stays protected for a moment; two seconds later a hit kills him
    /// again.
    /// </summary>
    [Theory, MemberData(nameof(Fates))]
    public void Hits_cost_what_they_should(string name, Action<CharacterStumble>[] seconds, string expected)
    {
        using var ground = new RunnerGround();
        foreach (var act in seconds)
        {
            act(ground.Character.Stumble);
            // One frame more than a second, about 1.017, so that a limit of one second is surely
            // over when the next act comes.
            for (var i = 0; i < 61; i++) ground.Step();
            ground.Log.Add(".");
        }
        Assert.True(expected == ground.Story, $"{name}: {ground.Story}");
        // The shared variable must agree with the story: he is alive exactly when "dead" is not in
        // it.
        Assert.Equal(!expected.Contains("dead"), VariableProvider.Instance.GetBool(BoolVariableId.IsAlive)!.Value);
    }

    /// <summary>Where a finger goes, in pixels of a window 540 x 960, with a frame between two places. "^" lifts it, "2:" is another one. A button stands in the upper right corner.</summary>
    [Theory]
    [InlineData("200,300 200,320 200,420 200,700 ^", "Up")]
    [InlineData("200,300 280,379 ^", "Right")]
    [InlineData("200,300 210,300 ^", "SingleTap DelayedSingleTap")]
    [InlineData("200,300 ^ 200,300 ^ 200,300 ^ 200,300 ^", "SingleTap DelayedSingleTap SingleTap DoubleTap SingleTap SingleTap DoubleTap")]
    [InlineData("2:100,100 200,300 200,500 ^ 300,300 200,300 ^ 2:^", "Up Left SingleTap DelayedSingleTap")] // the other thumb rests
    [InlineData("530,950 ^ Pad 200,300 ^ 200,300 ^ Space", "SingleTap DelayedSingleTap SingleTap DoubleTap")] // only who presses Space has surely left the button that led back into the run
    public void Fingers_make_gestures(string way, string expected)
    {
        // The ways also fix the finer rules. One long drag gives "Up" once, however far it goes
        // on. With 80 to the right and 79 up, the larger part decides. A move of 10 is still a
        // tap. Of four quick taps the second and the fourth complete a double tap, so the third
        // starts a new pair instead of joining the second.
        using var ground = new RunnerGround();
        ground.Stage.Part<Screen>().Resize(540, 960);
        var input = MavroInput.Instance!;
        input.InitializeCamera(new SceneObject("camera").Add<Camera>());
        var button = Rect.Make("button", Rect.Make("canvas").SceneObject.Add<Canvas>().SceneObject, new(200, 200));
        (button.AnchorMin, button.AnchorMax) = (Vector2.One, Vector2.One);
        button.SceneObject.Add<HitBox>();
        var heard = new List<GestureInputType>();
        input.OnGestureInput += heard.Add;
        for (var i = 0; i < 60; i++) ground.Step();
        // The last place of each finger that is down. Whether a finger is in here decides between
        // Down and Move, and lifting it takes it out, so its next place is a new touch.
        var down = new Dictionary<int, Vector2>();
        foreach (var step in way.Split(' '))
        {
            if (step is "Pad" or "Space")
            {
                // Both words send the same key and differ only in the mark that it came from a
                // pad.
                ground.Stage.Part<InputEvents>().Send(new KeyEvent(Key.Space, IsDown: true, IsByPad: step == "Pad"));
                ground.Step();
                continue;
            }
            var (finger, place) = step.StartsWith("2:", StringComparison.Ordinal) ? (2, step[2..]) : (1, step);
            var phase = place == "^" ? PointerPhase.Up : down.ContainsKey(finger) ? PointerPhase.Move : PointerPhase.Down;
            // "^" carries no place, so the finger is lifted where it was last. A way may therefore
            // lift only a finger that is down.
            var at = phase == PointerPhase.Up ? down[finger] : new(float.Parse(place.Split(',')[0]), float.Parse(place.Split(',')[1]));
            ground.Stage.Part<InputEvents>().Send(new PointerEvent(finger, phase, at, 0));
            if (phase == PointerPhase.Up) down.Remove(finger);
            else down[finger] = at;
            // One frame after each event, so that no two are handled together.
            ground.Step();
        }
        Assert.Equal(expected, string.Join(' ', heard));
    }
}
