using MAVRO.Base.Components;

namespace MAVRO.Track.Spawning;

/// <summary>The name by which game data speaks of a thing on the track.</summary>
public sealed class SpawnID : DataAssetWithName
{
    [Authored] private SingleSpawner _spawner;

    public SingleSpawner Spawner => _spawner;
}

/// <summary>All things that game data may put on the track.</summary>
public sealed class SpawnIDCollection : EngineCollection<SpawnID>;
