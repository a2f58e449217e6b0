using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;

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

    /// <summary>The game data must have it.</summary>
    public static GameModeInfo FromName(string id) =>
        FromEntry(GameDataManager.Instance.GameModes?.GameModeEntries.GetValueOrDefault(id) ?? throw new KeyNotFoundException($"There is no game mode '{id}'."));

    public static GameModeInfo FromEntry(GameModeEntry entry) => new(entry);
}
