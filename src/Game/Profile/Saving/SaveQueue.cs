using System.Collections.Concurrent;
using MAVRO.Base.Work;

namespace MAVRO.Profile.Saving;

/// <summary>Writes one after the other. Any thread may ask for it, since a service may answer on any; results are taken back on the main thread.</summary>
internal sealed class SaveQueue<T>(Func<T, Task> write, Action<T, Exception, bool> failed, Action<T, bool> ended)
{
    private readonly List<SaveRequest<T>> _queue = [];
    private readonly Lock _gate = new();
    private readonly ConcurrentQueue<SaveRequest<T>> _finished = [];

    public int Count
    {
        get
        {
            lock (_gate) return _queue.Count;
        }
    }

    /// <summary>Waits for its turn, so whatever changes until then goes along.</summary>
    public bool HasWaiting
    {
        get
        {
            lock (_gate) return _queue.Exists(request => request.Status == SaveStatus.Idle);
        }
    }

    /// <summary>One that waits is enough, and writes what was named last.</summary>
    public void Add(T model)
    {
        lock (_gate)
        {
            if (_queue.Find(request => request.Status == SaveStatus.Idle) is { } waiting) waiting.Model = model;
            else _queue.Add(new(model));
        }
    }

    /// <summary>Takes back at most one result.</summary>
    public void TakeBack()
    {
        if (!_finished.TryDequeue(out var request)) return;
        var isOver = request.Status != SaveStatus.Retry;
        lock (_gate)
        {
            _queue.Remove(request);
            if (!isOver)
            {
                request.ChangeStatus(SaveStatus.Idle);
                _queue.Add(request);
            }
        }
        if (isOver) ended(request.Model, request.Status == SaveStatus.Completed);
    }

    public void StartFirst()
    {
        SaveRequest<T> next;
        lock (_gate)
        {
            if (_queue.Count == 0 || _queue[0].Status != SaveStatus.Idle) return;
            next = _queue[0];
            next.ChangeStatus(SaveStatus.Saving);
        }
        Run(next).LetGo();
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
