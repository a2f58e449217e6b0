using MAVRO.Engine.Drawing.Effects;

namespace MAVRO.Base.Pools;

/// <summary>Sends an effect back to its pool when its particle system has stopped.</summary>
public sealed class ParticleSystemRecycler : Component
{
    protected override void OnCreated()
    {
        if (SceneObject.Get<ParticleSystem>() is { } particles) particles.Stopped += () => PoolRegistry.Despawn(Transform);
    }
}
