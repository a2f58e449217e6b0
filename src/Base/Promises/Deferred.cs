/*
 * Holds the state of one promise, which leaves Pending once and never returns to it. Callbacks
 * given to Then wait in a list until Settle changes the state and runs them in the order they were
 * added. The generic class adds a value or an error, and RunnableDeferred passes its Sequence to a
 * routine handler.
 */
namespace MAVRO.Base.Promises;

/// <summary>The side of a promise that settles it. Main thread only.</summary>
public class Deferred : IPromise
{
    private List<Action<IPromise>>? _handlers;

    public IPromise Promise => this;
    public PromiseState State { get; private set; }
    public bool Pending => State == PromiseState.Pending;
    public bool Rejected => State == PromiseState.Rejected;
    public bool Resolved => State == PromiseState.Resolved;

    public void Then(Action<IPromise> callback)
    {
        if (Pending) (_handlers ??= []).Add(callback);
        else callback(this);
    }

    public void Resolve() => Settle(PromiseState.Resolved);
    public void Reject() => Settle(PromiseState.Rejected);

    private protected void Settle(PromiseState state)
    {
        if (!Pending) return;
        // The state changes before the handlers run, so a Then called from inside a handler runs
        // at once and does not add to the list being walked.
        State = state;
        foreach (var handler in _handlers ?? []) handler(this);
    }
}

/// <inheritdoc/>
public class Deferred<T, E> : Deferred, Promise<T, E>
{
    public new Promise<T, E> Promise => this;
    public T? Value { get; private set; }
    public E? Error { get; private set; }

    public void Then(Action<Promise<T, E>> callback) => Then((IPromise _) => callback(this));

    public void Resolve(T? value)
    {
        // Stored before Settle because handlers read it. A late call must not alter the value of a
        // settled promise.
        if (Pending) Value = value;
        Settle(PromiseState.Resolved);
    }

    public void Reject(E? error)
    {
        if (Pending) Error = error;
        Settle(PromiseState.Rejected);
    }
}

/// <summary>A deferred with the work that settles it.</summary>
public abstract class RunnableDeferred<T, E> : Deferred<T, E>
{
    public void Handle(IRoutineHandler handler) => handler.StartRoutine(Sequence());

    public Promise<T, E> HandleAndReturn(IRoutineHandler handler)
    {
        Handle(handler);
        return Promise;
    }

    protected abstract IEnumerator<Wait> Sequence();
}
