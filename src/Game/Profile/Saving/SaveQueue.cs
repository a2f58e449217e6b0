using System.Collections.Concurrent;

namespace MAVRO.Profile.Saving;

/// <summary>Writes one after the other. The queue belongs to the main thread; finished writes come back through a second one, from any thread.</summary>
internal sealed class SaveQueue<T>(Func<T, Task> write, Action<T, Exception, bool> failed, Action<T, bool> ended)
{
    private readonly List<SaveRequest<T>> _queue = [];
    private readonly ConcurrentQueue<SaveRequest<T>> _finished = [];

    public int Count => _queue.Count;

    /// <summary>Waits for its turn, so whatever changes until then goes along.</summary>
    public bool HasWaiting => _queue.Exists(request => request.Status == SaveStatus.Idle);

    public void Add(T model) => _queue.Add(new(model));

    /// <summary>Takes back at most one result.</summary>
    public void TakeBack()
    {
        if (!_finished.TryDequeue(out var request)) return;
        _queue.Remove(request);
        if (request.Status == SaveStatus.Retry)
        {
            request.ChangeStatus(SaveStatus.Idle);
            _queue.Add(request);
        }
        else ended(request.Model, request.Status == SaveStatus.Completed);
    }

    public void StartFirst()
    {
        if (_queue.Count == 0 || _queue[0].Status != SaveStatus.Idle) return;
        _queue[0].ChangeStatus(SaveStatus.Saving);
        _ = Run(_queue[0]);
    }

    private async Task Run(SaveRequest<T> request)
    {
        try
        {
            await write(request.Model).ConfigureAwait(false);
            request.ChangeStatus(SaveStatus.Completed);
        }
        catch (Exception e)
        {
            request.Fail();
            failed(request.Model, e, request.Status == SaveStatus.Failed);
        }
        _finished.Enqueue(request);
    }
}
