namespace MAVRO.Runner.Powers;

/// <summary>One thing that a power does. Its power makes it and tells it when; a board's effects are switched on and off many times.</summary>
public abstract class PowerEffect : Component
{
    private readonly Listening _whileActive = new();
    private bool _isActivated;

    public Power Owner { get; private set; } = null!;

    public void Initialize(Power owner)
    {
        Owner = owner;
        OnInitialized();
    }

    public virtual void OnInitialized() { }

    /// <summary>Every frame in which the power is on.</summary>
    public virtual void OnUpdated() { }
    public virtual void OnActivated() { }

    /// <summary>Undoes exactly what the activation did.</summary>
    public virtual void OnDeactivated() { }

    internal void Activate()
    {
        _isActivated = true;
        OnActivated();
    }

    /// <summary>A board that nobody used is put away too: there is nothing to undo.</summary>
    internal void Deactivate()
    {
        if (!_isActivated) return;
        _isActivated = false;
        _whileActive.End();
        OnDeactivated();
    }

    /// <summary>Listens while the power is on: for <see cref="OnActivated"/>.</summary>
    protected new void Listen<TListener>(IListenable<TListener> source, TListener listener) where TListener : Delegate => _whileActive.To(source, listener);
}
