using MAVRO.App.Core;
using MAVRO.Base.Pools;

namespace MAVRO.App.StartUp;

/// <summary>Brings the core of the program to life and keeps all managers going. Its object outlives every scene.</summary>
public sealed class AppCoreLoader : Component
{
    private AppManagers _managers = null!;

    protected override void OnCreated()
    {
        SceneObject.SetParent(Stage.Current.Root);
        PoolRegistry.BalancingEnabled = false;
        PoolRegistry.PoolBalancingBehaviour = this;
        AppCore.Instance.Initialize(SceneObject);
        _managers = AppManagers.Instance;
    }

    protected override void OnUpdate() => _managers.Update();
}
