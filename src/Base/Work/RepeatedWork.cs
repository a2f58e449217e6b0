using System.Collections;

namespace MAVRO.Base.Work;

/// <summary>Steps for the worker queue that are gone through again and again: unlike an iterator method, it makes no new object each time. Enqueue it only when it has come to its end.</summary>
public abstract class RepeatedWork : IEnumerator
{
    protected RepeatedWork() => Task = new(this);

    object IEnumerator.Current => null!;

    internal WorkerQueue.Task Task { get; }

    /// <summary>Does one step. False: there was none left, and the next call begins anew.</summary>
    public abstract bool MoveNext();

    void IEnumerator.Reset() => throw new NotSupportedException();
}
