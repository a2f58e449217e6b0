/*
 * Repeats work that gives a promise until it succeeds, its error is judged final or the retries
 * run out. Make packs the settings into a Config, and Execute starts the Try routine and hands
 * back an outer promise. Try polls each attempt once a frame and settles the outer promise with
 * the outcome of the last one only.
 */
namespace MAVRO.Base.Promises;

/// <summary>Tries again what failed for a reason that may pass.</summary>
public static class Retriable
{
    public const int DefaultMaxRetries = 3;

    /// <summary>Starts one attempt.</summary>
    public delegate Promise<T, E> PromiseMaker<T, E>(IRoutineHandler handler);
    public delegate Promise<T, E> PromiseMakerWithoutHandler<T, E>();

    /// <summary>Whether it is worth trying again.</summary>
    public delegate bool RetryErrorChecker<in E>(E? error);
    public delegate void RetryErrorLogger<in E>(E? error);

    /// <param name="maxRetries">One more than this is made: 0 gives two attempts.</param>
    public static Config<T, E> Make<T, E>(PromiseMaker<T, E> makePromise, RetryErrorChecker<E> retryErrorChecker, int maxRetries = DefaultMaxRetries, RetryErrorLogger<E>? retryErrorLogger = null) =>
        new(maxRetries, makePromise, retryErrorChecker, retryErrorLogger);

    /// <inheritdoc cref="Make{T, E}(PromiseMaker{T, E}, RetryErrorChecker{E}, int, RetryErrorLogger{E})"/>
    public static Config<T, E> Make<T, E>(PromiseMakerWithoutHandler<T, E> makePromiseWithoutHandler, RetryErrorChecker<E> retryErrorChecker, int maxRetries = DefaultMaxRetries, RetryErrorLogger<E>? retryErrorLogger = null) =>
        new(maxRetries, _ => makePromiseWithoutHandler(), retryErrorChecker, retryErrorLogger);

    public static Promise<T, E> Execute<T, E>(IRoutineHandler handler, Config<T, E> config)
    {
        var deferred = new Deferred<T, E>();
        handler.StartRoutine(Try(handler, config, deferred));
        return deferred.Promise;
    }

    private static IEnumerator<Wait> Try<T, E>(IRoutineHandler handler, Config<T, E> config, Deferred<T, E> deferred)
    {
        for (var retries = 0; ; retries++)
        {
            // Each round needs a new promise, since a settled one never becomes pending again.
            // After a failure this runs in the same step, without waiting a frame.
            var promise = config.makePromise(handler);
            while (promise.Pending) yield return Wait.NextFrame;
            if (promise.Resolved)
            {
                deferred.Resolve(promise.Value);
                yield break;
            }
            // The count is tested first, so the checker is not asked once the retries are used up.
            // With maxRetries 3, the values 0 to 3 pass and 4 stops: five attempts at most.
            if (retries > config.maxRetries || !config.retryErrorChecker(promise.Error))
            {
                deferred.Reject(promise.Error);
                yield break;
            }
            // Reached only when another attempt follows. The final error goes to the caller
            // through Reject instead.
            config.retryErrorLogger?.Invoke(promise.Error);
        }
    }

    public readonly record struct Config<T, E>(int maxRetries, PromiseMaker<T, E> makePromise, RetryErrorChecker<E> retryErrorChecker, RetryErrorLogger<E>? retryErrorLogger)
    {
        public Promise<T, E> HandleAndReturn(IRoutineHandler handler) => Execute(handler, this);
    }
}
