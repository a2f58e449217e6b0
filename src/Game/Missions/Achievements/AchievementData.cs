using MAVRO.Economy.Rewards;

namespace MAVRO.Missions.Achievements;

/// <summary>One kind of achievement in the game data.</summary>
public sealed class AchievementData
{
    /// <summary>Kinds that no <see cref="AchievementDefinition"/> describes.</summary>
    public const string DailyChallengeClaim = "DailyChallengeClaim", DailyChallengeComplete = "DailyChallengeComplete";

    public string Type = "";

    /// <summary>-1: as the definition of this type has it.</summary>
    public int Attributes = -1;
    public List<AchievementTierData> Tiers = [];

    public bool RequiresFacebook() => Has(AchievementDefinition.Facebook);
    public bool IsSingleRun() => Has(AchievementDefinition.SingleRun);
    public bool IsTimeBased() => Has(AchievementDefinition.TimeBased);
    public bool IsTrophy() => Has(AchievementDefinition.Trophy);
    public bool KeepsProgressBetweenTiers() => Has(AchievementDefinition.KeepProgress);
    public bool IsTrackedExactly() => Has(AchievementDefinition.Exact);

    public bool Has(byte attribute)
    {
        if (Attributes == -1) Attributes = AchievementDefinition.Get(Type)?.Attributes ?? AchievementDefinition.None;
        return (Attributes & attribute) != 0;
    }
}

public sealed class AchievementTierData
{
    /// <summary>A count, or seconds.</summary>
    public int Goal;
    public RewardItemData? Reward;
}

/// <summary>All achievements, in the order in which they are shown.</summary>
public sealed class AchievementDataCollection
{
    public AchievementData[] Achievements = [];

    public AchievementData? GetData(string? achievementType) => Array.Find(Achievements, data => data.Type == achievementType);
}

/// <summary>Trophies that belong together, and feed the achievement of the same id.</summary>
public sealed class TrophyData
{
    public string Id = "";
    public List<string> Targets = [];
}

public sealed class TrophyDataCollection
{
    public TrophyData[] Sets = [];

    public TrophyData? GetDataById(string? id) => Array.Find(Sets, data => data.Id == id);
}
