using System.Collections;
using MAVRO.Base.Logging;
using MAVRO.Base.Singletons;

namespace MAVRO.Base.Work;

/// <summary>Does long jobs a little in each frame, one after the other: <c>WorkerQueue.Instance.Enqueue(BuildTrack())</c>. A step is never cut short: keep it well below the budget.</summary>
public sealed class WorkerQueue : SingletonComponent<WorkerQueue>
{
    /// <summary>What a job hands out that waits for others: the queue looks after it in the next frame.</summary>
    public static readonly object NextFrame = new();

    /// <summary>How much of every frame the jobs may take.</summary>
    public float MaxTimePerIteration_ms = 2;

    private readonly Queue<Task> _tasks = [];
    private readonly FrameBudget _stopwatch = new();
    private Task? _activeTask;
    private Exception? _firstFailure;

    /// <summary>The last job has finished, and so have all since the queue was last empty.</summary>
    public event Action? OnWorkDone;

    /// <summary>The queue is empty, but a job has failed on the way.</summary>
    public event Action<Exception>? OnWorkFailed;

    public bool HasQueuedWork => _activeTask != null || _tasks.Count > 0;

    public Task Enqueue(IEnumerator steps)
    {
        var task = steps is RepeatedWork work ? work.Task : new Task(steps);
        (task.State, task.Exception) = (TaskState.Queued, null);
        _tasks.Enqueue(task);
        return task;
    }

    protected override void OnUpdate()
    {
        _stopwatch.Start();
        while (HasQueuedWork)
        {
            Advance(_activeTask ??= _tasks.Dequeue());
            if (_activeTask?.Enumerator.Current == NextFrame || _stopwatch.IsUsedUp(MaxTimePerIteration_ms)) break;
        }
        _stopwatch.Stop();
    }

    private void Advance(Task task)
    {
        task.State = TaskState.Executing;
        try
        {
            if (task.Enumerator.MoveNext()) return;
            task.State = TaskState.Done;
        }
        catch (Exception e)
        {
            (task.State, task.Exception) = (TaskState.Failed, e);
            _firstFailure ??= e;
            EngineLog.Exception(e);
        }
        _activeTask = null;
        if (_tasks.Count > 0) return;
        (var failure, _firstFailure) = (_firstFailure, null);
        if (failure == null) OnWorkDone.Raise();
        else OnWorkFailed.Raise(failure);
    }

    public enum TaskState { Queued, Executing, Done, Failed }

    /// <summary>A job in the queue.</summary>
    public sealed class Task(IEnumerator steps)
    {
        public IEnumerator Enumerator { get; } = steps;
        public TaskState State { get; internal set; }

        /// <summary>Why the job failed.</summary>
        public Exception? Exception { get; internal set; }
    }
}
