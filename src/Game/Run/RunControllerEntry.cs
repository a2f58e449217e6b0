namespace MAVRO.Run;

/// <summary>Something that takes part in every run of a scene. Override what it needs.</summary>
public abstract class RunControllerEntry
{
    private readonly Listening _duringRun = new();

    public virtual void RunStarted() { }

    /// <summary>For what takes time, side by side with the others.</summary>
    public virtual Task AsyncRunStarted() => Task.CompletedTask;
    public virtual void RunEnded() { }

    /// <inheritdoc cref="AsyncRunStarted"/>
    public virtual Task AsyncRunEnded() => Task.CompletedTask;
    public virtual void RunUpdate() { }

    /// <summary>Listens until the run has ended.</summary>
    protected void ListenDuringRun<TListener>(IListenable<TListener> source, TListener listener) where TListener : Delegate => _duringRun.To(source, listener);

    internal void End()
    {
        _duringRun.End();
        RunEnded();
    }
}
