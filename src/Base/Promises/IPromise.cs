namespace MAVRO.Base.Promises;

public enum PromiseState { Pending, Rejected, Resolved }

/// <summary>Something that will be settled once, for better or worse.</summary>
public interface IPromise
{
    PromiseState State { get; }
    bool Pending { get; }
    bool Rejected { get; }
    bool Resolved { get; }

    /// <summary>Called once, at once if it is settled already.</summary>
    void Then(Action<IPromise> callback);
}

/// <summary>A promise that brings a value, or the error that stood in its way.</summary>
public interface Promise<T, E> : IPromise
{
    T? Value { get; }
    E? Error { get; }
    void Then(Action<Promise<T, E>> callback);
}

/// <summary>Runs routines for others: usually a component.</summary>
public interface IRoutineHandler
{
    void StartRoutine(IEnumerator<Wait> routine);
}
