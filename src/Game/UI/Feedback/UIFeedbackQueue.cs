namespace MAVRO.UI.Feedback;

/// <summary>Runs steps one after the other.</summary>
public sealed class UIFeedbackQueue
{
    private readonly List<UIEnqueueFeedback> _queue = [];

    public event Action? OnDone;

    public bool HasData => _queue.Count > 0;

    /// <summary>Under way, once the queue is.</summary>
    public UIEnqueueFeedback? Current => _queue is [var first, ..] ? first : null;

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
