/*
 * Runs a prepared tree by recursion: Run picks RunGroup or RunItem, and RunGroup hands its
 * children to RunInTurn or RunTogether. Each call carries the groups above it, outermost first,
 * which is how a finished item finds all the groups it has to advance. Exceptions travel up the
 * same way and mark each group they pass as failed. The watcher hears of single items while the
 * tree runs, the reporter gets the whole tree once the root ends.
 */
using System.Diagnostics;
using System.Runtime.ExceptionServices;
using MAVRO.Base.Logging;
using MAVRO.Base.Work;

namespace MAVRO.App.Bootstrap;

/// <summary>Runs trees of start-up steps on the main thread. Steps that have started are never interrupted: cancelling keeps groups from starting.</summary>
public sealed partial class Bootstrapper(Log log, IBootstrapWatcher? watcher = null, IBootstrapReporter? reporter = null)
{
    public Task Execute(BootstrapSequence root, CancellationToken token) => Run(Prepare(root), new Context(log, token), []);
    public Task Execute(BootstrapStage root, CancellationToken token) => Run(Prepare(root), new Context(log, token), []);

    private Task Run(Node node, Context context, Group[] parents) => node switch
    {
        Group group => RunGroup(group, context, parents),
        _ => RunItem((Item)node, context, parents),
    };

    private async Task RunGroup(Group group, Context context, Group[] parents)
    {
        // Stands before the try: a group that is cancelled here keeps its default state and no
        // time, and a root cancelled here sends no report.
        context.Token.ThrowIfCancellationRequested();
        var watch = Stopwatch.StartNew();
        try
        {
            if (!Stage.IsMainThread) throw new InvalidOperationException("Bootstrapper must be executed on the main thread");
            // The array is made anew for each level, so parents[0] is the root and parents[^1] the
            // group right above an item. For an item directly below the root both are the same.
            await (group.IsParallel ? RunTogether(group, context, [.. parents, group]) : RunInTurn(group, context, [.. parents, group]));
            group.State = BootstrapState.Completed;
        }
        catch
        {
            group.State = BootstrapState.Failed;
            throw;
        }
        finally
        {
            group.Elapsed = watch.Elapsed;
            // Only the root has no parents. After a failure in a parallel group the report may
            // hold nodes that are still at work, with no time yet.
            if (parents.Length == 0) Report(group);
        }
    }

    private async Task RunInTurn(Group group, Context context, Group[] parents)
    {
        foreach (var child in group.Children) await Run(child, context, parents);
    }

    /// <summary>The first failure ends the group at once; children still at work run on by themselves.</summary>
    private async Task RunTogether(Group group, Context context, Group[] parents)
    {
        using var linked = CancellationTokenSource.CreateLinkedTokenSource(context.Token);
        var inner = context.WithCancellationToken(linked.Token);
        // ToList starts all children here; without it the query would stay lazy and nothing would
        // run yet.
        var pending = group.Children.Select(child => Run(child, inner, parents)).ToList();
        while (pending.Count > 0)
        {
            var done = await Task.WhenAny(pending);
            pending.Remove(done);
            if (done.IsCompletedSuccessfully) continue;
            // Reaches only groups that have yet to start, since RunGroup alone looks at the token.
            // A sequence already running still goes through its remaining items.
            linked.Cancel();
            // Must come before the next line, because a cancelled task has no Exception to unwrap.
            if (done.IsCanceled) throw new OperationCanceledException("Task was cancelled");
            // Throws the inner exception rather than the AggregateException around it, and keeps
            // its stack trace.
            ExceptionDispatchInfo.Throw(done.Exception!.GetBaseException());
        }
    }

    private async Task RunItem(Item item, Context context, Group[] parents)
    {
        var watch = Stopwatch.StartNew();
        try
        {
            var work = item.Func(context);
            // Gives control back even if the work is done already, so a parallel group gets all
            // its children started before one of them counts as finished.
            await Task.Yield();
            await work;
            // Reached only on success: a failed item adds nothing to the progress of its groups.
            foreach (var parent in parents) parent.Advance(item.Contribution);
            TellProgress(parents[0], parents[^1]).LetGo();
            item.State = BootstrapState.Completed;
        }
        catch (Exception e)
        {
            item.State = BootstrapState.Failed;
            if (e is OperationCanceledException) log.Warning($"Executing of {item.ID} was cancelled");
            else log.ErrorFormat("Error while executing item {0}, error was: {1}", item.ID, e);
            // Told here alone. Groups pass the exception on without telling the watcher again, so
            // one failure isn't heard once per level.
            TellFailure(new(parents[^1].ID, item.ID, e)).LetGo();
            throw;
        }
        finally
        {
            item.Elapsed = watch.Elapsed;
        }
    }

    private async Task TellProgress(Group root, Group stage)
    {
        if (watcher == null) return;
        // The progress is read after this, so it may already contain items that finished in the
        // meantime.
        await Task.Yield();
        try { watcher.OnBootstrapProgress(new(root.NormalizedProgress, stage.ID, stage.NormalizedProgress)); }
        catch (Exception e) { log.Error($"Exception while reporting progress to watcher:{e}"); }
    }

    private async Task TellFailure(BootstrapFailure failure)
    {
        if (watcher == null) return;
        await Task.Yield();
        try { watcher.OnBootstrapFailure(failure); }
        catch (Exception e) { log.Error($"Exception while reporting failure to watcher:{e}"); }
    }

    private void Report(Group root)
    {
        if (reporter == null) return;
        // Runs inside the finally of RunGroup: an exception let out here would replace the one
        // that ended the run. The cast holds because a Group reports as a BootstrapReport.
        try { reporter.OnBootstrapReport((BootstrapReport)root.ToReport()); }
        catch (Exception e) { log.Error($"Exception while sending reporting:{e}"); }
    }
}
