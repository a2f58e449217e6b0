namespace MAVRO.Backend.GameData;

/// <summary>Holds the game data that is loaded.</summary>
public sealed class GameDataManager
{
    public static readonly GameDataManager Instance = new();

    /// <summary>None until game data is loaded.</summary>
    public GeneralData? General { get; set; }
}
