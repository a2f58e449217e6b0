using MAVRO.Economy.Rewards;

namespace MAVRO.Missions.Achievements;

/// <summary>An achievement as it stands: its current tier, and how far the player has come.</summary>
public class Achievement
{
    public const int MaximumTiers = 4;

    public required AchievementData Definition { get; init; }
    public int Goal { get; set; }
    public int Progress { get; set; }
    public int SingleRunProgress { get; set; }

    /// <summary>The tier being worked on, from 0. <see cref="MaximumTiers"/> when all rewards are collected.</summary>
    public int CurrentTier { get; set; }
    public RewardItemData? NextReward { get; set; }
    public int[] TierGoals { get; init; } = [];

    /// <summary>The highest tier whose reaching has been announced.</summary>
    public int NotifiedTier { get; set; } = -1;
    public float ProgressRatio { get; set; }
}
