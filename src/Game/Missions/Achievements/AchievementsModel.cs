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

    /// <summary>What was counted for a tier that is paid doesn't count again, where each tier begins anew.</summary>
    public void Merge(AchievementState otherEntry)
    {
        var beginsAnew = AchievementDefinition.Get(Type ?? "") is { } known && (known.Attributes & AchievementDefinition.KeepProgress) == 0;
        if (beginsAnew && otherEntry.Tier != Tier ? otherEntry.Tier > Tier : otherEntry.Progress > Progress) Progress = otherEntry.Progress;
        if (otherEntry.Tier > Tier) Tier = otherEntry.Tier;
    }
}
