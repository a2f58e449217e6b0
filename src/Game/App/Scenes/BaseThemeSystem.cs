/*
 * Ties listeners to the life of a scene system: what a subclass adds through Listen is let go by
 * the explicit IGenericSystem.Destroy, just before that calls the subclass's own Destroy.
 */
namespace MAVRO.App.Scenes;

/// <summary>A system that needs no authored settings.</summary>
public abstract class BaseThemeSystem<TInterface> : IGenericSystem
{
    private readonly Listening _listening = new();

    public Type Interface => typeof(TInterface);

    public virtual void InitializeData(SystemDataContainer container) { }
    public virtual void Setup() { }
    public virtual void Destroy() { }

    void IGenericSystem.Destroy()
    {
        _listening.End();
        Destroy();
    }

    /// <summary>Listens until the system ends.</summary>
    protected void Listen<TListener>(IListenable<TListener> source, TListener listener) where TListener : Delegate => _listening.To(source, listener);
}
