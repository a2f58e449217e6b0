/*
 * Checks the order, progress, failures and reports of bootstrap trees. The test class passes
 * itself to the Bootstrapper as watcher and reporter, so what it is told lands in _progress,
 * _failures and _report, while each Step writes its start and end into _calls. Run starts a tree
 * without waiting for it, and the test then moves it along with Frames.
 */
using MAVRO.Analytics.Events;
using MAVRO.App;
using MAVRO.App.Bootstrap;
using MAVRO.Base.Logging;

namespace MAVRO.Game.Tests.App;

public sealed class BootstrapperTests : IDisposable, IBootstrapWatcher, IBootstrapReporter
{
    private readonly Stage _stage = new();
    private readonly List<string> _calls = [];
    private readonly List<BootstrapProgress> _progress = [];
    private readonly List<string> _failures = [];
    /// <summary>
    /// Stays null until the bootstrapper hands over its report.
    /// </summary>
    private BootstrapReport? _report;

    public void Dispose() => _stage.Dispose();
    void IBootstrapWatcher.OnBootstrapProgress(BootstrapProgress progress) => _progress.Add(progress);
    void IBootstrapWatcher.OnBootstrapFailure(BootstrapFailure failure) => _failures.Add($"{failure.StageID}/{failure.ItemID}: {failure.Exception.Message}");
    void IBootstrapReporter.OnBootstrapReport(BootstrapReport report) => _report = report;

    [Fact]
    public void Sequences_run_one_by_one_and_stages_at_once()
    {
        var run = Run(root => root
            .AddStage("together", together =>
            {
                together.AddItem(new Step(this, "a", frames: 3));
                together.AddSequence("turn").AddItem(new Step(this, "b", frames: 1));
                root.AddSequence("late").AddItem(new Step(this, "d", frames: 1)); // appended from within, so it comes after the stage
                together.AddItem(new Step(this, "c", frames: 1));
            }));

        Frames(20);

        Assert.True(run.IsCompletedSuccessfully);
        // The stage starts a, b and c together, and they end by their number of frames. The
        // sequence with d waits for the whole stage, so d starts after a, the slowest.
        Assert.Equal("a< b< c< b> c> a> d< d>", string.Join(' ', _calls));
        // Each of the four steps counts for a quarter: 2/4 once b and c are done, 3/4 after a, 4/4
        // after d. Distinct drops repeated values.
        Assert.Equal([0.5f, 0.75f, 1], _progress.Select(p => p.TotalProgress).Distinct()); // "b" and "c" end in the same pass
        Assert.Equal(("ROOT", BootstrapState.Completed, 2), (_report!.ID, _report.State, _report.Stages.Length));
        Assert.True(((BootstrapReport)_report.Stages[0]).IsParallel);
    }

    [Fact]
    public void The_first_failure_of_a_stage_ends_the_tree_while_its_siblings_run_on()
    {
        var run = Run(root =>
        {
            var stage = root.AddStage("together");
            stage.AddItem(new Step(this, "quick", frames: 2, fails: true));
            stage.AddItem(new Step(this, "slow", frames: 9, fails: true));
            var turn = stage.AddSequence("turn");
            turn.AddItem(new Step(this, "running", frames: 5));
            turn.AddStage("not started yet").AddItem(new Step(this, "never", frames: 1));
            root.AddItem(new Step(this, "after", frames: 1));
        });

        Frames(5);
        // After five frames "quick" has already failed the whole run, while "slow" still needs
        // nine. The task therefore ends with the first failure and does not wait for the siblings.
        Assert.Equal("quick failed", run.Exception!.InnerException!.Message);
        Assert.Equal(["together/quick: quick failed"], _failures);

        Frames(20);
        // A later failure still reaches the watcher, although the run has long ended.
        Assert.Equal(["together/quick: quick failed", "together/slow: slow failed"], _failures);
        // A step under way finishes, but its sequence starts nothing more: the stage behind
        // "running" and the step behind "together" are never entered.
        Assert.Contains("running>", _calls);
        Assert.DoesNotContain("never<", _calls);
        Assert.DoesNotContain("after<", _calls);
    }

    [Fact]
    public void Each_step_tells_how_long_it_took()
    {
        var told = new List<string>();
        void Note(AnalyticsDataEvent data) => told.Add(data.GetAutomatedTestMarketKey());
        AppManagers.Analytics.OnEvent.Add(Note);
        Run(root => root.AddItem(new Step(this, "short", 1)));
        Frames(5);
        // Analytics is shared between tests, so the listener has to go before the next one.
        AppManagers.Analytics.OnEvent.Remove(Note);
        Assert.Equal(["short_done"], told);
    }

    [Fact]
    public void Trees_run_on_the_main_thread_only()
    {
        var tree = BootstrapBuilder.BuildSequential(root => root.AddItem(NullBootstrapExecutable.Instance));
        // Task.Run calls Execute on a pool thread, which is refused. Wait wraps the error in an
        // AggregateException, hence the InnerException below.
        var run = Task.Run(() => new Bootstrapper(Log.Null).Execute(tree, default));

        Assert.Equal("Bootstrapper must be executed on the main thread", Assert.ThrowsAny<AggregateException>(() => run.Wait()).InnerException!.Message);
    }

    /// <summary>
    /// Returns the task unawaited, because the steps need the frames that the test itself runs
    /// next.
    /// </summary>
    private Task Run(Action<BootstrapSequenceBuilder> fill) =>
        new Bootstrapper(Log.Null, this, this).Execute(BootstrapBuilder.BuildSequential(fill), default);

    private void Frames(int count)
    {
        for (var i = 0; i < count; i++) _stage.RunFrame(1 / 60f);
    }

    /// <summary>
    /// Yields as many times as it is given frames, which decides the order in which steps end.
    /// "name&lt;" is written before the first yield. A failing step throws before it can write
    /// "name&gt;", so it shows up in _failures instead.
    /// </summary>
    private sealed class Step(BootstrapperTests test, string name, int frames, bool fails = false) : LoggedBootstrapExecuteable
    {
        public override string Name => name;

        protected override async Task DoExecute()
        {
            test._calls.Add(name + "<");
            for (var i = 0; i < frames; i++) await Task.Yield();
            if (fails) throw new InvalidOperationException(name + " failed");
            test._calls.Add(name + ">");
        }
    }
}
