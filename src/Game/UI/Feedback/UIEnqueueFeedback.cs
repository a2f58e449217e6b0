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

    /// <summary>Ends it at once, for whoever doesn't wait. What the player has to answer goes on.</summary>
    /// <returns>Whether it has ended.</returns>
    public virtual bool TryFinish() => false;

    public void NotifyDone() => OnDone?.Invoke(this);
}
