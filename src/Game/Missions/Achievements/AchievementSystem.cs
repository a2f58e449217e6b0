namespace MAVRO.Missions.Achievements;

/// <summary>Under which the system that counts achievements is known.</summary>
public interface AchievementSystem;

/// <summary>When progress goes into the profile.</summary>
public enum AchievementSaveOption { SkipSave, AlwaysSave, SaveIfComplete }
