/*
 * Checks the helpers that spread work over frames: a queue of sliced jobs, a queue of asynchronous
 * processes and a scheduler of tickables. Jobs, processes and tickers write into a shared log,
 * whose order is the result that most tests compare. Frames pass when the stage's RunFrame is
 * called, while the scheduler is ticked directly. The step budget is static, so Dispose puts it
 * back for the tests that follow.
 */
using System.Collections;
using MAVRO.Base.Singletons;
using MAVRO.Base.Work;

namespace MAVRO.Game.Tests.Base;

public sealed class SlicedWorkTests : IDisposable
{
    private readonly Stage _stage = new();
    private readonly List<string> _log = [];

    public void Dispose()
    {
        FrameBudget.StepsPerFrame = Surroundings.StepsPerFrame;
        _stage.Dispose();
    }

    [Fact]
    public void Jobs_run_one_after_the_other_within_their_share_of_the_frame()
    {
        // Frame one has three steps: a1, a2, which ends a, and b1. Frame two runs b2 and ends b.
        // The log is read after a third frame, by which time the queue has reported that it is
        // done.
        FrameBudget.StepsPerFrame = 3;
        var queue = WorkerQueue.Instance!;
        queue.OnWorkDone += () => _log.Add("done");
        var (a, b) = (queue.Enqueue(Steps("a", 2)), queue.Enqueue(Steps("b", 2)));
        Assert.Equal((WorkerQueue.TaskState.Queued, true), (a.State, queue.HasQueuedWork));
        _stage.RunFrame(0);
        Assert.Equal((WorkerQueue.TaskState.Done, WorkerQueue.TaskState.Executing), (a.State, b.State));
        _stage.RunFrame(0);
        Assert.Equal((WorkerQueue.TaskState.Done, false), (b.State, queue.HasQueuedWork));
        _stage.RunFrame(0);
        Assert.Equal("a1 a2 b1 b2 done", string.Join(' ', _log));
    }

    [Fact]
    public void A_failed_job_is_never_reported_as_done()
    {
        var queue = WorkerQueue.Instance!;
        queue.OnWorkDone += () => _log.Add("done");
        queue.OnWorkFailed += e => _log.Add(e.Message);
        var bad = queue.Enqueue(Steps("bad", 0));
        queue.Enqueue(Steps("good", 1));
        _stage.RunFrame(0);
        Assert.Equal((WorkerQueue.TaskState.Failed, "nothing to do"), (bad.State, bad.Exception?.Message));
        // The failure doesn't stop the job behind it and is reported after that job has run; done
        // must not appear at all.
        Assert.Equal(["good1", "nothing to do"], _log);
    }

    [Fact]
    public void The_queue_is_one_and_comes_back_when_asked_for()
    {
        var first = WorkerQueue.Instance!;
        Assert.Same(first, WorkerQueue.Instance);
        first.SceneObject.Destroy();
        Assert.False(WorkerQueue.IsInstantiated);
        var second = WorkerQueue.Instance!;
        Assert.NotSame(first, second);

        // A queue added by hand takes the place of the one in use, which is destroyed, so the
        // count stays at one.
        var third = new SceneObject("From a scene").Add<WorkerQueue>();
        Assert.Same(third, WorkerQueue.Instance);
        Assert.False(second.IsAlive());
        Assert.Equal(1, SingletonComponentManager.Instance.GetSingletonCount<WorkerQueue>());
    }

    /// <summary>
    /// An exclamation mark stands for a process that fails: in "a!b" the b never starts and OnDone
    /// isn't raised. An empty queue is done as well.
    /// </summary>
    [Theory]
    [InlineData("ab", "a b done")]
    [InlineData("", "done")]
    [InlineData("a!b", "a failed")]
    public void Processes_wait_for_each_other(string names, string expected)
    {
        var queue = new ProcessQueue(autoDestroy: true);
        queue.OnDone += () => _log.Add("done");
        queue.OnFailed += _ => _log.Add("failed");
        foreach (var name in names) queue.Enqueue(new Step(() => _log.Add($"{name}"), fails: name == '!'));
        queue.Execute();
        for (var i = 0; i < 5; i++) _stage.RunFrame(0);
        Assert.Equal(expected, string.Join(' ', _log));
    }

    [Fact]
    public void What_a_tick_ends_is_not_ticked_and_nobody_is_passed_over()
    {
        var scheduler = TickableScheduler.Instance!;
        Ticker[] all = [new(_log, "a"), new(_log, "b"), new(_log, "c")];
        foreach (var one in all) scheduler.RegisterTickable(one);
        // The expected order shows that the last one registered is ticked first. While c is ticked
        // it removes itself and b, so b is skipped, yet a must still get its turn.
        all[2].Then = () => { scheduler.UnregisterTickable(all[2]); scheduler.UnregisterTickable(all[1]); };
        scheduler.Tick(0, 0, 0);
        Assert.Equal("c a", string.Join(' ', _log));
    }

    private IEnumerator Steps(string name, int count)
    {
        // An iterator's body starts with the first MoveNext, so this is thrown inside the queue
        // and not at Enqueue.
        if (count == 0) throw new InvalidOperationException("nothing to do");
        for (var i = 1; i <= count; i++)
        {
            _log.Add($"{name}{i}");
            // Without a yield after the last entry, a job of two entries takes exactly two steps.
            if (i < count) yield return null;
        }
    }

    private sealed class Step(Action work, bool fails) : AsyncProcessQueueProcess
    {
        protected override async Task OnAsyncExecute()
        {
            // Gives up control first, so the process ends in a later continuation and the queue
            // really has to wait for it.
            await Task.Yield();
            if (fails) throw new InvalidOperationException();
            work();
        }
    }

    private sealed class Ticker(List<string> log, string name) : ITickable
    {
        public Action Then = () => { };
        public bool IsTickable => true;

        public void OnTick(bool isApplicationFocused, bool isApplicationPaused, float deltaTime, float unscaledDeltaTime, float unscaledDeltaTimeWhilePlaying)
        {
            log.Add(name);
            Then();
        }
    }
}
