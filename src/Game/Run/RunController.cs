using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Base.Work;
using MAVRO.Events;

namespace MAVRO.Run;

/// <summary>
/// Tells the features of a run when it starts, goes on and ends, in their order. When all have finished their work after a run, the bus hears that it has ended:
/// once for each run, and before the next one starts, however slow the network is.
/// </summary>
public sealed class RunController
{
    private readonly List<RunControllerEntry> _entries = [];
    private Task[] _taskEntries = [];
    private int _endings;
    private bool _isEnding;

    public void AddEntry(RunControllerEntry entry) => _entries.Add(entry);

    /// <summary>What is added later takes no part.</summary>
    public void Initialize() => _taskEntries = new Task[_entries.Count];

    /// <summary>Sets all features to work, and doesn't wait for them.</summary>
    public void RunStarted()
    {
        AnnounceEnd();
        for (var i = 0; i < _taskEntries.Length; i++)
            _taskEntries[i] = Attempt(_entries[i], static entry => entry.RunStarted(), static entry => entry.AsyncRunStarted());
    }

    /// <inheritdoc cref="RunStarted"/>
    public void RunEnded() => End().LetGo();

    private async Task End()
    {
        AnnounceEnd();
        _isEnding = true;
        AppManagers.CoreRunner.OnStarting.Add(AnnounceEnd);
        var ending = ++_endings;
        for (var i = 0; i < _taskEntries.Length; i++)
            _taskEntries[i] = Attempt(_entries[i], static entry => entry.End(), static entry => entry.AsyncRunEnded());
        await Task.WhenAll(_taskEntries);
        if (ending == _endings) AnnounceEnd();
    }

    public void RunUpdate()
    {
        for (var i = 0; i < _taskEntries.Length; i++) _entries[i].RunUpdate();
    }

    private void AnnounceEnd()
    {
        if (!_isEnding) return;
        _isEnding = false;
        AppManagers.CoreRunner.OnStarting.Remove(AnnounceEnd);
        EventProvider.RunEnded.DispatchEvent();
    }

    /// <summary>One that fails is reported, and the others go on.</summary>
    private static async Task Attempt(RunControllerEntry entry, Action<RunControllerEntry> work, Func<RunControllerEntry, Task> slowWork)
    {
        try
        {
            work(entry);
        }
        catch (Exception e) { Report(entry, e); }
        try
        {
            await slowWork(entry);
        }
        catch (Exception e) { Report(entry, e); }
    }

    private static void Report(RunControllerEntry entry, Exception e) => CrashReportWrapper.LogVantorException($"{entry.GetType().Name} failed", e);
}
