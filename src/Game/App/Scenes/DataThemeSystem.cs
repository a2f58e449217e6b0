namespace MAVRO.App.Scenes;

/// <summary>A system whose settings are a component of its scene.</summary>
public abstract class DataThemeSystem<TData, TInterface> : BaseThemeSystem<TInterface> where TData : Component
{
    protected TData? _data;

    public override void InitializeData(SystemDataContainer container) => _data = container.GetData<TData>();
}
