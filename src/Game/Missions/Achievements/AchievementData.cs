using MAVRO.Economy.Rewards;

namespace MAVRO.Missions.Achievements;

/// <summary>One kind of achievement in the game data.</summary>
public sealed class AchievementData
{
    public string Type = "";

    /// <summary>-1: as the catalogue of achievements has it.</summary>
    public int Attributes = -1;
    public List<AchievementTierData> Tiers = [];
}

public sealed class AchievementTierData
{
    /// <summary>A count, or seconds.</summary>
    public int Goal;
    public RewardItemData? Reward;
}
