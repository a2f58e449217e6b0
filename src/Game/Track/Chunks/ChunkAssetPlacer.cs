using MAVRO.Track.Themes;

namespace MAVRO.Track.Chunks;

/// <summary>A place for scenery of the theme.</summary>
public sealed class ChunkAssetPlacer : Component
{
    [Authored] private ThemedAssetType _assetType;

    /// <summary>Which model of its type. Negative: any.</summary>
    [Authored] private int _visualVariant = -1;

    public event Action? OnAssetSpawned;

    public ThemedAssetType AssetType => _assetType;
    public int VisualVariant => _visualVariant;

    protected override void OnCreated() => SceneObject.ExpectChildren(1);

    public void AlertOnAssetSpawned() => OnAssetSpawned.Raise();
}
