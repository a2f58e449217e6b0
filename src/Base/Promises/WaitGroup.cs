namespace MAVRO.Base.Promises;

/// <summary>Resolved when all its promises are, rejected with the first of them. It makes up its mind only after somebody has asked with <see cref="Then(Action{Promise{Empty, E}})"/>.</summary>
public sealed class WaitGroup<E> : Promise<WaitGroup<E>.Empty, E>
{
    private readonly Deferred<Empty, E> _deferred = new();
    private bool _staged;
    private int _pending;

    public Empty Value => _deferred.Value;
    public E? Error => _deferred.Error;
    public PromiseState State => _deferred.State;
    public bool Pending => _deferred.Pending;
    public bool Rejected => _deferred.Rejected;
    public bool Resolved => _deferred.Resolved;

    public void Add<T>(Promise<T, E> promise)
    {
        _pending++;
        promise.Then((Promise<T, E> settled) =>
        {
            _pending--;
            if (settled.Rejected) _deferred.Reject(settled.Error);
            ResolveWhenComplete();
        });
    }

    public void Then(Action<Promise<Empty, E>> callback)
    {
        _staged = true;
        ResolveWhenComplete();
        _deferred.Then(callback);
    }

    public void Then(Action<IPromise> callback) => Then((Promise<Empty, E> _) => callback(this));

    private void ResolveWhenComplete()
    {
        if (_staged && _pending < 1 && !Rejected) _deferred.Resolve();
    }

    public readonly struct Empty;
}
