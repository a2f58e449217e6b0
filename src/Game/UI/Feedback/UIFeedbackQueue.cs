namespace MAVRO.UI.Feedback;

/// <summary>A step of a sequence: a reward, a box to open, an advert. It says when it is through, and is not used again.</summary>
public abstract class UIEnqueueFeedback
{
    public event Action<UIEnqueueFeedback>? OnDone;

    public abstract void Execute();

    /// <summary>Takes back what <see cref="Execute"/> began to listen to. Nobody is told.</summary>
    public abstract void Dismiss();

    public virtual void Terminate()
    {
        Dismiss();
        NotifyDone();
    }

    public void NotifyDone() => OnDone?.Invoke(this);
}

/// <summary>Runs steps one after the other.</summary>
public sealed class UIFeedbackQueue
{
    private readonly List<UIEnqueueFeedback> _queue = [];

    public event Action? OnDone;

    public bool HasData => _queue.Count > 0;

    public void Enqueue(UIEnqueueFeedback step)
    {
        step.OnDone += HandleStepDone;
        _queue.Add(step);
    }

    public void Execute()
    {
        if (HasData) _queue[0].Execute();
        else OnDone?.Invoke();
    }

    /// <summary>Forgets all steps. The one under way goes on, but leads nowhere.</summary>
    public void Clear()
    {
        foreach (var step in _queue) step.OnDone -= HandleStepDone;
        _queue.Clear();
    }

    private void HandleStepDone(UIEnqueueFeedback step)
    {
        step.OnDone -= HandleStepDone;
        _queue.Remove(step);
        Execute();
    }
}
