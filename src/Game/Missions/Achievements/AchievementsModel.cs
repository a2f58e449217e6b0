using MAVRO.Base.Numbers;
using MAVRO.Profile;

namespace MAVRO.Missions.Achievements;

/// <summary>How far the player has come with each achievement.</summary>
public sealed class AchievementsModel : ModelBase
{
    public const string StaticIdentifier = "achievements", FilePath = "achievements.json";

    public List<AchievementState> Achievements = [];

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    public AchievementState? GetByType(string? type) => Achievements.Find(state => state.Type == type);
}

public sealed class AchievementState
{
    public string? Type;
    public SafeInt Progress;

    /// <summary>The tier being worked on.</summary>
    public SafeInt Tier;

    public void Merge(AchievementState otherEntry)
    {
        if (otherEntry.Progress > Progress) Progress = otherEntry.Progress;
        if (otherEntry.Tier > Tier) Tier = otherEntry.Tier;
    }
}
