namespace MAVRO.Missions.Achievements;

/// <summary>Keeps the achievements as they stand.</summary>
public class AchievementsManager
{
    /// <summary>All achievements were made anew.</summary>
    public event Action? AchievementsUpdated { add { } remove { } }

    public void Initialize() { }

    /// <summary>None while achievements are not counted.</summary>
    public Achievement? GetAchievement(string type) => null;

    /// <summary>Puts the progress into the profile.</summary>
    public void SaveState() { }
}
