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

/// <summary>A system whose settings are a component of its scene.</summary>
public abstract class DataThemeSystem<TData, TInterface> : BaseThemeSystem<TInterface> where TData : Component
{
    protected TData? _data;

    public override void InitializeData(SystemDataContainer container) => _data = container.GetData<TData>();
}
