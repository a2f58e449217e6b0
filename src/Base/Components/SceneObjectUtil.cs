namespace MAVRO.Base.Components;

/// <summary>For tools that know a component only by its class.</summary>
public static class SceneObjectUtil
{
    /// <summary>None without a class or an object.</summary>
    public static Component? GetOrAddComponent(Type? type, SceneObject? target)
    {
        if (type == null || !target.IsAlive()) return null;
        var all = new List<Component>();
        target.GetAll(all);
        if (all.Find(type.IsInstanceOfType) is { } found) return found;
        return (Component?)typeof(SceneObject).GetMethod(nameof(SceneObject.Add))!.MakeGenericMethod(type).Invoke(target, null);
    }

    public static T? GetOrAddComponent<T>(SceneObject? target) where T : Component, new() => target.OrNull()?.GetOrAddComponent<T>();
}
