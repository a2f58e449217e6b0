namespace MAVRO.App.Scenes;

/// <summary>Hands each system of a scene the component with its settings: whatever stands on this object or below it, one of a class.</summary>
public sealed class SystemDataContainer : Component
{
    private Dictionary<Type, Component>? _cache;

    /// <summary>By its exact class. None if the scene has none.</summary>
    public T? GetData<T>() where T : Component
    {
        _cache ??= SceneObject.GetAllBelow<Component>(inactive: true).Where(data => data != data.Transform).ToDictionary(data => data.GetType());
        return _cache.GetValueOrDefault(typeof(T)) as T;
    }
}
