namespace MAVRO.Engine.Tests;

/// <summary>What stands in for routines and events where a run must not allocate behaves like them.</summary>
public sealed class ReuseTests : IDisposable
{
    private readonly Stage _stage = new();
    private readonly List<string> _log = [];

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_frame_loop_steps_at_once_then_once_a_frame_and_starts_again_after_any_end()
    {
        var (owner, left) = (new SceneObject("owner"), 0);
        var loop = new FrameLoop(owner.Transform, () => { _log.Add($"{left}"); return --left > 0; });
        void Start(int steps)
        {
            left = steps;
            loop.Start();
        }

        Frame();
        Start(2);
        Frame();
        Frame();
        Start(9);
        Start(5);
        Frame();
        owner.Active = false;
        owner.Active = true;
        Frame();
        Start(2);
        Frame();

        Assert.Equal("/ 2 / 1 / 9 5 / 4 / 2 / 1", string.Join(' ', _log));
    }

    [Fact]
    public void A_listener_list_calls_those_who_were_there_also_when_it_is_raised_within_itself()
    {
        var listeners = new ListenerList<Action<int>>();
        void Late(int n) => _log.Add($"late {n}");
        void Once(int n)
        {
            _log.Add($"once {n}");
            listeners.Remove(Once);
            listeners.Add(Late);
            listeners.Raise(n + 1);
        }
        listeners.Add(Once);
        listeners.Add(n => _log.Add($"steady {n}"));

        listeners.Raise(1);

        Assert.Equal(["once 1", "steady 2", "late 2", "steady 1"], _log);
    }

    private void Frame()
    {
        _log.Add("/");
        _stage.RunFrame(1 / 60f);
    }
}
