namespace MAVRO.Missions.Achievements;

/// <summary>Keeps the achievements as they stand.</summary>
public class AchievementsManager
{
    public void Initialize() { }
}
