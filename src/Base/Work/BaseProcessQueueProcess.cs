namespace MAVRO.Base.Work;

/// <summary>A step of a <see cref="ProcessQueue"/>. It calls <see cref="Finish"/> exactly once: each call starts the next step.</summary>
public abstract class BaseProcessQueueProcess
{
    private Action? _onDone;
    private Action<Exception>? _onFailed;

    public void Execute(Action onDone, Action<Exception>? onFailed = null)
    {
        (_onDone, _onFailed) = (onDone, onFailed);
        OnExecute();
    }

    public void Destroy()
    {
        (_onDone, _onFailed) = (null, null);
        OnDestroy();
    }

    /// <summary>Starts the work. This one has none.</summary>
    protected virtual void OnExecute() => Finish();
    protected virtual void OnDestroy() { }

    protected void Finish() => _onDone?.Invoke();

    /// <summary>Instead of <see cref="Finish"/>, when it can't be done.</summary>
    protected void Fail(Exception e) => _onFailed?.Invoke(e);
}

/// <summary>A step whose work is awaited.</summary>
public abstract class AsyncProcessQueueProcess : BaseProcessQueueProcess
{
    protected override void OnExecute() => Await().LetGo();

    protected abstract Task OnAsyncExecute();

    private async Task Await()
    {
        try { await OnAsyncExecute(); }
        catch (Exception e)
        {
            Fail(e);
            return;
        }
        Finish();
    }
}
