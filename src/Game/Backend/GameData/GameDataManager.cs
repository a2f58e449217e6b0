using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Shop;
using MAVRO.Missions.Achievements;
using MAVRO.Missions.Sets;
using MAVRO.Run;
using MAVRO.Run.GameModes;
using MAVRO.Track.Spawning;

namespace MAVRO.Backend.GameData;

/// <summary>Holds the game data that is loaded. Its sections are none until then.</summary>
public sealed partial class GameDataManager
{
    public static readonly GameDataManager Instance = new();

    /// <summary>Raised by those who process newly loaded data, once all of it is in place.</summary>
    public ListenerList<Action> OnGameDataProcessed { get; } = new();

    public GeneralData? General { get; set; }
    public CharacterDataCollection? Characters { get; set; }
    public BoardDataCollection? Boards { get; set; }
    public ProductDataCollection? Products { get; set; }
    public MissionsData? Missions { get; set; }
    public AchievementDataCollection? Achievements { get; set; }
    public TrophyDataCollection? TrophySets { get; set; }
    public SpawnData? SpawnData { get; set; }
    public GameModeDataCollection? GameModes { get; set; }
    public RunConfigurationData? RunConfiguration { get; set; }

    public void NotifyGameDataProcessed() => OnGameDataProcessed.Raise();
}
