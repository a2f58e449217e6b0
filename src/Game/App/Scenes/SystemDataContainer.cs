namespace MAVRO.App.Scenes;

/// <summary>Hands each system of a scene the component with its settings.</summary>
public sealed class SystemDataContainer : Component
{
    [Authored] private readonly List<Component> _DataBehaviours = [];
    private Dictionary<Type, Component>? _cache;

    /// <summary>By its exact class. None if the scene has none.</summary>
    public T? GetData<T>() where T : Component
    {
        _cache ??= _DataBehaviours.ToDictionary(data => data.GetType());
        return _cache.GetValueOrDefault(typeof(T)) as T;
    }
}
