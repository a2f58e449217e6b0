using MAVRO.Base.Chance;
using MAVRO.Track.Chunks;

namespace MAVRO.Track.Themes;

/// <summary>Varies scenery that nobody else varies, each time it is placed. The route doesn't depend on it.</summary>
public sealed class ThemedAssetRandomizerController : Component
{
    [Authored] private ThemedAsset _asset;
    private List<ChunkRandomizer> _randomizers = [];

    protected override void OnCreated()
    {
        _randomizers = SceneObject.GetAllBelow<ChunkRandomizer>(inactive: true);
        _asset.OnAssetSpawned += Apply;
        foreach (var randomizer in _randomizers) randomizer.Initialize();
    }

    private void Apply()
    {
        foreach (var randomizer in _randomizers) randomizer.ApplyRandomizer(EngineRandomGen.DefaultRandom);
    }
}
