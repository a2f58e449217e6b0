/*
 * Puts a piece of scenery under a parent and raises the spawn event only once its local transform
 * is set, so that listeners find it in place. Its randomizers run separately, with the random
 * source that the caller hands in.
 */
using MAVRO.Base.Chance;
using MAVRO.Track.Chunks;

namespace MAVRO.Track.Themes;

/// <summary>Stands at the top of every piece of scenery that a theme brings.</summary>
public class ThemedAsset : Component
{
    private List<ChunkRandomizer>? _nestedRandomizers;

    public event Action? OnAssetSpawned;
    public event Action? OnAssetDespawned;

    /// <summary>
    /// Searched for once, inactive ones included: a randomizer added below later isn't seen.
    /// </summary>
    private List<ChunkRandomizer> NestedRandomizers => _nestedRandomizers ??= SceneObject.GetAllBelow<ChunkRandomizer>(inactive: true);

    public void PlaceAssetAtParent(SceneObject parent, Vector3 localPosition)
    {
        // Scale and rotation are reset too, so nothing of an earlier placement remains.
        SceneObject.SetParent(parent, keepWorld: false);
        (Transform.LocalPosition, Transform.LocalScale, Transform.LocalRotation) = (localPosition, Vector3.One, Quaternion.Identity);
        OnAssetSpawned.Raise();
    }

    public void ApplyRandomizers(MavroRandom random)
    {
        foreach (var randomizer in NestedRandomizers)
        {
            randomizer.Initialize();
            randomizer.ApplyRandomizer(random);
        }
    }

    public void NotifyDespawned() => OnAssetDespawned.Raise();

    protected override void OnCreated() => _ = NestedRandomizers;
}
