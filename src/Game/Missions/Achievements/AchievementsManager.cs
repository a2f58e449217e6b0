using MAVRO.App;
using MAVRO.Economy.Rewards;

namespace MAVRO.Missions.Achievements;

/// <summary>Keeps the achievements as they stand.</summary>
public class AchievementsManager
{
    /// <summary>All achievements were made anew.</summary>
    public event Action? AchievementsUpdated { add { } remove { } }

    public AchievementsManager() => RewardKind.Add(RewardType.Trophy, new() { Give = (reward, _) => AppManagers.Profiles.Current.Trophies.AddTrophy(reward.ID ?? "") });

    public void Initialize() { }

    /// <summary>None while achievements are not counted.</summary>
    public Achievement? GetAchievement(string type) => null;

    /// <summary>Puts the progress into the profile.</summary>
    public void SaveState() { }
}
