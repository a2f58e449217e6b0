using MAVRO.App.Scenes;

namespace MAVRO.Track.Spawning;

/// <summary>Decides what lies where on the track.</summary>
public interface ISpawnSystem : IGenericSystem
{
    SpawnIDCollection SpawnIDs { get; }

    /// <summary>Forgets all that lay on the last run's way, and takes up what the game mode brings.</summary>
    void ResetSpawnController();
    void WorldReposition(float amount);
    void RegisterSpawnLocation(SpawnLocation location);

    /// <summary>Somebody else has placed one: it counts for the distance to the next.</summary>
    void NotifySpawnIDUsed(SpawnID id, float z);

    /// <summary>The next free place gets it, whatever the rules say.</summary>
    void ForceNextSpawn(SpawnID id);

    /// <summary>Fills the places that came up since the last call. Once a frame, while running.</summary>
    void UpdateSpawns();

    /// <summary>Draws one by weight.</summary>
    SpawnID? PickSpawnIDFromEntries(List<SpawnEntryData> entries);

    /// <summary>Counts from the next reset on.</summary>
    void AddCustomSpawnSet(string id);

    /// <inheritdoc cref="AddCustomSpawnSet"/>
    void RemoveCustomSpawnSet(string id);
    void AddSpawnLogic(SpawnLogicKind kind, SpawnLogic logic);
    void RemoveSpawnLogic(SpawnLogicKind kind);
    SceneObject GetSpawnTemplate(SpawnerVisual visual);
    void AddSpawnOverrides(SpawnVisualsOverride overrides);
}

public sealed class MainSpawnSystemData : Component
{
    [Authored] public bool ShowDebugLogs { get; private set; }
    [Authored] public SpawnIDCollection SpawnIds { get; private set; }
    [Authored] public SpawnVisualsData SpawnVisuals { get; private set; } = new();
}
