namespace MAVRO.App.State;

/// <summary>Adds behaviour to a state from outside. It belongs to whoever added it.</summary>
public abstract class StateExtension
{
    public virtual void EnterState() { }
    public virtual void PostEnterState() { }
    public virtual void ExitState() { }
    public virtual void UpdateState() { }
    public virtual void Destroy() { }
}
