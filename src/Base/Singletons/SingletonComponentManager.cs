/*
 * Lists managed singletons in a single manager, made on first use. SingletonComponent<T> registers
 * a component when its Instance setter takes a new one, and unregisters it when it is destroyed.
 * Registering and finding first drop entries that are no longer alive.
 */
using MAVRO.Base.Logging;

namespace MAVRO.Base.Singletons;

/// <summary>Keeps the list of managed singletons that took the place of another one.</summary>
public sealed class SingletonComponentManager : DataAsset
{
    private static SingletonComponentManager? _instance;

    public static SingletonComponentManager Instance => _instance ??= new();
    public static bool IsInstantiated => _instance != null;

    /// <summary>In the order of their registration.</summary>
    public List<SingletonComponent> Singletons { get; } = [];

    public void RegisterSingleton(SingletonComponent singleton)
    {
        if (singleton is null) throw new VantorException($"RegisterSingleton({this}) This cannot be null.");
        RemoveAnyNullOrMissing();
        Singletons.Add(singleton);
    }

    public void UnregisterSingleton(SingletonComponent singleton)
    {
        // Compared by reference because Equals in SingletonComponent<T> is false for a component
        // marked as destroyed, and OnDestroyed sets that mark before it calls this. An ordinary
        // Remove would miss the entry.
        var index = Singletons.FindIndex(known => ReferenceEquals(known, singleton));
        if (index >= 0) Singletons.RemoveAt(index);
    }

    public void UnregisterAndDestroySingleton(SingletonComponent singleton)
    {
        UnregisterSingleton(singleton);
        // One that is already dead is only taken off the list.
        if (!singleton.IsAlive()) return;
        DestroySingleton(singleton);
        var isFound = Singletons.Exists(known => ReferenceEquals(known, singleton)); // it had registered twice
        if (isFound) AppLegacyLoggers.Instance.Singletons.Warning($"\tUnregisterAndDestroySingleton() Destroyed, yet now isFound={isFound}. Why?");
    }

    public int GetSingletonCount() => Singletons.Count;
    /// <summary>
    /// Counts derived classes too, unlike FindSingleton&lt;T&gt;, and does not drop dead entries
    /// first.
    /// </summary>
    public int GetSingletonCount<T>() => Singletons.Count(singleton => singleton is T);

    internal SingletonComponent? FindSingleton(SceneObject sceneObject)
    {
        RemoveAnyNullOrMissing();
        // Where several share one object, the latest registered wins.
        return Singletons.FindLast(singleton => singleton.SceneObject == sceneObject);
    }

    /// <summary>Of exactly this class.</summary>
    internal SingletonComponent? FindSingleton<T>()
    {
        RemoveAnyNullOrMissing();
        return Singletons.FindLast(singleton => singleton.GetType() == typeof(T));
    }

    internal bool HasSingleton(SceneObject sceneObject) => FindSingleton(sceneObject) != null;
    internal bool HasSingleton<T>() => FindSingleton<T>() != null;

    internal static void DestroySingleton(SingletonComponent singleton)
    {
        // Marked first, so that Equals and ToString treat it as destroyed from here on, whenever
        // the object itself goes.
        singleton.IsDestroyed = true;
        singleton.SceneObject.Destroy();
    }

    private void RemoveAnyNullOrMissing()
    {
        // Runs backwards, so that a removal shifts only entries that have been checked already.
        for (var i = Singletons.Count - 1; i >= 0; i--)
        {
            if (Singletons[i].IsAlive()) continue;
            Singletons.RemoveAt(i);
            AppLegacyLoggers.Instance.Singletons.Warning($"Singletons.Remove at {i} because its null");
        }
    }
}
