using MAVRO.Track.Themes;

namespace MAVRO.Track.Entities;

/// <summary>Lets entities inside a model of the city come and go with it.</summary>
public sealed class NestedEntityController : Component
{
    [Authored] private ThemedAsset _asset;
    private List<VantorEntity> _nestedEntities = [];

    protected override void OnCreated()
    {
        _nestedEntities = SceneObject.GetAllBelow<VantorEntity>();
        _asset.OnAssetSpawned += Spawn;
        _asset.OnAssetDespawned += Despawn;
    }

    private void Spawn()
    {
        foreach (var entity in _nestedEntities) entity.Spawn();
    }

    private void Despawn()
    {
        foreach (var entity in _nestedEntities) entity.Despawn();
    }
}
