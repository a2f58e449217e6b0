namespace MAVRO.Base.Components;

public static class SceneObjectExtensions
{
    public static T GetOrAddComponent<T>(this SceneObject sceneObject) where T : Component, new() => sceneObject.Get<T>() ?? sceneObject.Add<T>();

    /// <summary>Looks it up unless the variable holds it.</summary>
    public static T? CacheComponent<T>(this SceneObject sceneObject, ref T? cache) where T : Component => cache = cache.OrNull() ?? sceneObject.Get<T>();

    /// <summary>It was made while the game ran, not loaded from content.</summary>
    public static bool IsRuntimeInstantiated(this EngineObject engineObject) => engineObject.Id < 0;
}
