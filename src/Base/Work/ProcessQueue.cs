using MAVRO.Base.Logging;

namespace MAVRO.Base.Work;

/// <summary>Does one thing after another, where each says itself when it has finished.</summary>
/// <param name="autoDestroy">Destroy the processes when all is done.</param>
public sealed class ProcessQueue(bool autoDestroy)
{
    private List<BaseProcessQueueProcess>? _processes = [];
    private int _currentIndex;

    public event Action? OnDone;

    /// <summary>A process has failed: those after it are not started, and <see cref="OnDone"/> never comes.</summary>
    public event Action<Exception>? OnFailed;

    public void Enqueue(BaseProcessQueueProcess process) => (_processes ?? throw new ObjectDisposedException(nameof(ProcessQueue))).Add(process);

    public void Execute()
    {
        _currentIndex = 0;
        ExecuteNext();
    }

    /// <summary>What is under way may come to its end, but nothing follows.</summary>
    public void Destroy()
    {
        (var processes, _processes) = (_processes, null);
        foreach (var process in processes ?? []) process.Destroy();
    }

    private void ExecuteNext()
    {
        if (_processes != null && _currentIndex < _processes.Count)
        {
            _processes[_currentIndex++].Execute(ExecuteNext, Fail);
            return;
        }
        OnDone?.Invoke();
        if (autoDestroy) Destroy();
    }

    private void Fail(Exception e)
    {
        EngineLog.Exception(e);
        OnFailed?.Invoke(e);
    }
}
