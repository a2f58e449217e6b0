namespace MAVRO.Missions.Achievements;

/// <summary>The type under which others find the system that counts achievements.</summary>
public interface AchievementSystem;

/// <summary>When progress goes into the profile.</summary>
public enum AchievementSaveOption { SkipSave, AlwaysSave, SaveIfComplete }
