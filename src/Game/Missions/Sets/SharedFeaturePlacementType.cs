namespace MAVRO.Missions.Sets;

/// <summary>Where the player was when claiming something. Files keep the numbers.</summary>
public enum SharedFeaturePlacementType { Default, MissionMenu, PauseMenu, EndRun }
