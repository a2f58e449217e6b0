/*
 * Lets the program replace how instances are made and destroyed, and falls back to copying the
 * template and destroying the object.
 */
namespace MAVRO.Base.Pools;

public delegate SceneObject InstantiateDelegate(SceneObject template, Vector3 position, Quaternion rotation);

/// <summary>How instances are made and destroyed, unless a pool has its own way.</summary>
public static class InstanceHandler
{
    public static InstantiateDelegate? InstantiateDelegates { get; set; }
    public static Action<SceneObject>? DestroyDelegates { get; set; }

    /// <summary>
    /// A delegate that returns null declines, and the template is copied after all.
    /// </summary>
    public static SceneObject InstantiateTemplate(SceneObject template, Vector3 position, Quaternion rotation) =>
        InstantiateDelegates?.Invoke(template, position, rotation) ?? template.Copy(position: position, rotation: rotation);

    public static void DestroyInstance(SceneObject instance)
    {
        // The delegate takes the place of Destroy, so it must dispose of the object itself.
        if (DestroyDelegates != null) DestroyDelegates(instance);
        else instance.Destroy();
    }
}
