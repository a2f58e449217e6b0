namespace MAVRO.Base.Promises;

/// <summary>Runs a method on another thread and keeps its exception for the one who asks.</summary>
public abstract class AsyncWrapper
{
    private Task? _asyncResult;

    public Exception? Error { get; private set; }

    /// <summary>Waits for the end, and throws here what was thrown there.</summary>
    public void EndInvoke()
    {
        _asyncResult?.GetAwaiter().GetResult();
        if (Error != null) throw Error;
    }

    private protected void Begin(Action asyncMethod, Action? completed)
    {
        Error = null;
        _asyncResult = Task.Run(() =>
        {
            try { asyncMethod(); }
            catch (Exception e) { Error = e; }
        });
        if (completed != null) _asyncResult.ContinueWith(_ => completed(), TaskScheduler.Default);
    }
}

public sealed class AsyncWrapper<T>(Action<T> method) : AsyncWrapper
{
    /// <param name="completed">Called on the other thread.</param>
    public void BeginInvoke(T argument, Action? completed = null) => Begin(() => method(argument), completed);
}

public sealed class AsyncWrapper<T1, T2>(Action<T1, T2> method) : AsyncWrapper
{
    /// <param name="completed">Called on the other thread.</param>
    public void BeginInvoke(T1 argument1, T2 argument2, Action? completed = null) => Begin(() => method(argument1, argument2), completed);
}

/// <summary>A value behind a reference. Two are equal when their values are.</summary>
public sealed record ClassWrapper<T>(T Value) where T : IEquatable<T>;
