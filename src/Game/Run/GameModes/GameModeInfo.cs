using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Base.Logging;

namespace MAVRO.Run.GameModes;

/// <summary>The way of playing that a scene was loaded for.</summary>
public sealed class GameModeInfo : DefaultSceneInfo
{
    public const string SeasonHuntSpawnSet = "spawnSet_TokenHunt";

    private GameModeInfo(GameModeEntry entry) => (Entry, SeasonHuntEnabled) = (entry, entry.SpawnSets.Contains(SeasonHuntSpawnSet));

    public GameModeEntry Entry { get; }

    /// <summary>Season tokens lie on the track, and count.</summary>
    public bool SeasonHuntEnabled { get; }
    public bool TopRunEnabled => Entry.TopRunEnabled;
    public bool LeaderboardsEnabled => Entry.LeaderboardsEnabled;
    public bool DailyEventsEnabled => Entry.DailyEventsEnabled;
    public bool AllowRevives => Entry.ReviveData.AllowRevives;

    /// <summary>An id that the game data has lost gives the endless run.</summary>
    public static GameModeInfo FromName(string id)
    {
        var modes = GameDataManager.Instance.GameModes?.GameModeEntries ?? [];
        if (modes.TryGetValue(id, out var mode)) return new(mode);
        EngineLog.Error($"There is no game mode '{id}'.");
        return new(modes.GetValueOrDefault(GameModeDataCollection.DefaultGameMode) ?? new());
    }

    public static GameModeInfo FromEntry(GameModeEntry entry) => new(entry);
}
