namespace MAVRO.Base.Pools;

/// <summary>A component that wants to know when its object leaves a pool and when it returns. Only pools that send events tell.</summary>
public interface IPoolable
{
    void OnSpawned(InstancePool pool) { }

    /// <summary>The object is still active.</summary>
    void OnDespawned(InstancePool pool) { }
}

/// <summary>A component on a template that prepares what all copies share. Called once, on the template itself, before the first copy.</summary>
public interface ITemplateBehaviour
{
    void Initialize();
}
