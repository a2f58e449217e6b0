using System.Globalization;
using System.Numerics;
using MAVRO.Engine.Tweens;

namespace MAVRO.Engine.Tests.Tweens;

public sealed class TweenTests : IDisposable
{
    private const float Frame = 1 / 16f;
    private readonly Stage _stage = new();

    public void Dispose() => _stage.Dispose();

    private sealed class Dial : Component
    {
        public float Value;
    }

    /// <summary>A dial at 0 after each of five frames, and the calls between them. Times are in frames.</summary>
    public static TheoryData<string, Action<Stage, Script>, string> Rules => new()
    {
        { "Starts from the value at the first step", (_, s) => { s.To(4, 4); s.Set(2); }, "2.5 3 3.5 done 4 4" },
        { "Nothing is written in the delay", (_, s) => { s.To(2, 2).After(2 * Frame); s.Set(1); }, "1 1 1.5 done 2 2" },
        { "Zero length ends in the next step", (_, s) => s.To(3, 0), "done 3 3 3 3 3" },
        { "Back and forth", (_, s) => s.To(2, 2).Repeat(2, backAndForth: true), "1 2 1 done 0 0" },
        { "Over and over", (_, s) => s.To(3, 3).Repeat(), "1 2 0 1 2" },
        { "Killed: no end, no call", (g, s) => { var t = s.To(4, 4); s.At(2, t.Kill); }, "1 2 2 2 2" },
        { "Killed in its own step", (g, s) => { var t = s.To(4, 4); t.OnStep(t.Kill); }, "1 1 1 1 1" },
        { "Completed early: the end and the call", (g, s) => { var t = s.To(4, 4); s.At(1, t.Complete); }, "1 done 4 4 4 4" },
        { "Restarted on its way: from where it is, and no faster", (g, s) => { var t = s.To(4, 4); s.At(2, t.Restart); }, "1 2 2.5 3 3.5" },
        { "Killed, and restarted with another goal", (g, s) => { var t = (ValueTween<float>)s.To(4, 4); t.Kill(); s.At(1, () => t.Restart(6, 2 * Frame)); }, "0 3 done 6 6 6" },
        { "A sequence is restarted with its parts and calls", (g, s) => { var t = new Sequence().Append(s.To(2, 2)).Call(s.Say("call")); s.At(2, () => { s.Set(1); t.Restart(); }); }, "1 done call 2 1.5 done call 2 2" },
        { "Its target is gone", (g, s) => { s.To(4, 4); s.At(2, s.Destroy); }, "1 2 2 2 2" },
        { "Game time stands still", (g, s) => { g.Clock.Scale = 0; s.To(4, 4); }, "0 0 0 0 0" },
        { "Real time doesn't", (g, s) => { g.Clock.Scale = 0; s.To(4, 4).Unscaled(); }, "1 2 3 done 4 4" },
        { "A sequence: after, beside, rest, call", (g, s) => new Sequence().Append(s.To(2, 2)).Interval(Frame).Call(s.Say("call")).Append(s.To(0, 2)), "1 done 2 call 2 1 done 0" },
        { "A joined tween keeps its delay", (g, s) => new Sequence().Append(Pause(1)).Append(Pause(1)).Join(s.To(2, 2).After(Frame)), "0 0 1 done 2 2" },
        { "A sequence repeats from the old start", (g, s) => { s.Set(1); new Sequence().Append(s.To(2, 1)).Append(s.To(4, 2)).Repeat(2); }, "done 2 3 done 1 done 2 3" },
        { "A sequence back and forth", (g, s) => new Sequence().Append(s.To(2, 2)).Append(s.To(3, 1)).Repeat(2, backAndForth: true), "1 done 2 done 3 2 1" },
        { "A sequence in a sequence", (g, s) => new Sequence().Interval(Frame).Append(new Sequence().Append(s.To(2, 2)).Call(s.Say("inner"))).Call(s.Say("outer")), "0 1 done inner outer 2 2 2" },
    };

    private static Tween Pause(int frames) => new Sequence().Interval(frames * Frame);

    [Theory, MemberData(nameof(Rules))]
    public void Tweens_keep_the_rules(string rule, Action<Stage, Script> act, string expected)
    {
        var script = new Script();
        act(_stage, script);
        for (var frame = 1; frame <= 5; frame++)
        {
            _stage.RunFrame(Frame);
            script.Note(frame);
        }
        Assert.True(expected == script.Log, $"{rule}: {script.Log}");
    }

    public sealed class Script
    {
        private readonly Dial _dial = new SceneObject("dial").Add<Dial>();
        private readonly List<string> _log = [];
        private (int Frame, Action Act) _order;

        public string Log => string.Join(' ', _log);

        public Tween To(float goal, int frames) => Tween.To(_dial, static d => d.Value, static (d, v) => d.Value = v, goal, frames * Frame).With(Ease.Linear).OnComplete(Say("done"));
        public void Set(float value) => _dial.Value = value;
        public void Destroy() => _dial.SceneObject.Destroy();
        public Action Say(string word) => () => _log.Add(word);
        public void At(int frame, Action act) => _order = (frame, act);

        public void Note(int frame)
        {
            _log.Add(Math.Round(_dial.Value, 3).ToString(CultureInfo.InvariantCulture));
            if (_order.Frame == frame) _order.Act();
        }
    }

    [Fact]
    public void Punches_and_shakes_come_back_and_steady_tweens_leave_no_garbage()
    {
        var place = new SceneObject("a").Transform;
        place.LocalPosition = new(1, 2, 3);
        var (highest, lowest) = (1f, 1f);
        place.PunchScale(new(0.4f), 0.5f, 1, 0.5f).OnStep(() => (highest, lowest) = (MathF.Max(highest, place.LocalScale.X), MathF.Min(lowest, place.LocalScale.X)));
        place.ShakePosition(new(3, 3, 0), 0.5f);
        place.TurnTo(new(0, 90, 0), 60).Late();
        _stage.RunFrame(0.02f);
        Assert.Equal(3, place.LocalPosition.Z);
        Assert.NotEqual(1, place.LocalPosition.X);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 30; i++) _stage.RunFrame(0.02f);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.Equal((Vector3.One, new Vector3(1, 2, 3)), (place.LocalScale, place.LocalPosition));
        Assert.InRange(highest, 1.25f, 1.4f);
        Assert.InRange(lowest, 0.9f, 0.97f);
    }

    [Fact]
    public void Every_ease_leads_from_start_to_goal_without_a_leap()
    {
        foreach (var ease in Enum.GetValues<Ease>())
            for (var t = 0f; t <= 1; t += 0.001f)
                Assert.True(MathF.Abs(ease.At(t) - ease.At(t + 0.001f)) < (ease.ToString().Contains("Circ") ? 0.05f : 0.03f), $"{ease} leaps at {t}");
        Assert.Equal((0, 1, 0.75f), (Ease.OutQuad.At(0), Ease.OutQuad.At(1), Ease.OutQuad.At(0.5f)));
    }
}
