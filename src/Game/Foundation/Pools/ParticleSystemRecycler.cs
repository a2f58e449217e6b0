namespace MAVRO.Foundation.Pools;

/// <summary>Sends an effect back to its pool when its particle system has stopped.</summary>
public sealed class ParticleSystemRecycler : Component
{
    private IPlayable? _particles;
    private bool _hasPlayed;

    protected override void OnCreated() => _particles = SceneObject.Get<IPlayable>();

    protected override void OnEnabled() => _hasPlayed = false;

    protected override void OnLateUpdate()
    {
        if (_particles is { IsPlaying: true }) _hasPlayed = true;
        else if (_hasPlayed) PoolRegistry.Despawn(Transform);
    }
}
