using MAVRO.App.Scenes;
using MAVRO.Track.Spawning;

namespace MAVRO.DevTools.Runs;

/// <summary>A place in every frame of a run for whoever hunts a fault there.</summary>
public interface RunDebugSystem : IGenericSystem
{
    /// <summary>Called in each frame, after everything has moved.</summary>
    void UpdateRun();
}

/// <summary>Empty until somebody needs it: what is put here must be gone before it is shipped.</summary>
public sealed class MainRunDebugSystem : DataThemeSystem<MainRunDebugSystemData, RunDebugSystem>, RunDebugSystem
{
    private ISpawnSystem? _spawnSystem;

    public override void Setup() => _spawnSystem = SystemProvider.Instance.GetSystem<ISpawnSystem>();

    public void UpdateRun() { }
}

public sealed class MainRunDebugSystemData : Component;
