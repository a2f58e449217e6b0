namespace MAVRO.Track.Themes;

/// <summary>A model of the city's theme, placed into a piece of track.</summary>
public class ThemedAsset : Component
{
    /// <summary>It has a place.</summary>
    public event Action? OnAssetSpawned;

    /// <summary>It goes back to its pool.</summary>
    public event Action? OnAssetDespawned;

    public void PlaceAssetAtParent(SceneObject parent, Vector3 localPosition)
    {
        SceneObject.SetParent(parent, keepWorld: false);
        (Transform.LocalPosition, Transform.LocalRotation, Transform.LocalScale) = (localPosition, Quaternion.Identity, Vector3.One);
        OnAssetSpawned.Raise();
    }

    /// <summary>Whoever placed it takes it away.</summary>
    public void Despawn() => OnAssetDespawned.Raise();
}
