using MAVRO.Economy.Rewards;
using MAVRO.Notices.Badges;

namespace MAVRO.Missions.Achievements;

/// <summary>An achievement as it stands: its current tier, and how far the player has come.</summary>
public class Achievement : IComparable<Achievement>
{
    public const int MaximumTiers = 4;

    public required AchievementData Definition { get; init; }
    public int Goal { get; set; }
    public int Progress { get; set; }
    public int SingleRunProgress { get; set; }

    /// <summary>The tier being worked on, from 0. <see cref="MaximumTiers"/> when all rewards are collected.</summary>
    public int CurrentTier { get; set; }

    /// <summary>Of the current tier. None when all are collected.</summary>
    public RewardItemData? NextReward { get; set; }
    public int[] TierGoals { get; init; } = [];

    /// <summary>The highest tier whose reaching has been announced.</summary>
    public int NotifiedTier { get; set; } = -1;

    /// <summary>As it was when the screen last asked: see <see cref="AchievementsManager.RefreshProgressRatios"/>.</summary>
    public float ProgressRatio { get; set; }

    public bool IsTierCompleted => IsAchievementCompleted || (IsTrackedExactly ? Progress == Goal : Progress >= Goal);
    public bool IsLastTier => CurrentTier == MaximumTiers - 1;

    /// <summary>Also where the game data has fewer tiers than the player has reached.</summary>
    public bool IsAchievementCompleted => CurrentTier >= Math.Min(MaximumTiers, TierGoals.Length);

    public string NotificationPath =>
        InGameNotificationsHelper.BuildNotificationPath(InGameNotificationsHelper.CategoryAchievements, $"{Definition.Type}{CurrentTier}");

    public bool RequiresFacebook => Definition.RequiresFacebook();
    public bool IsSingleRun => Definition.IsSingleRun();
    public bool IsTimeBased => Definition.IsTimeBased();
    public bool IsTrophy => Definition.IsTrophy();
    public bool KeepsProgressBetweenTiers => Definition.KeepsProgressBetweenTiers();
    public bool IsTrackedExactly => Definition.IsTrackedExactly();

    /// <summary>The first tier that the progress doesn't reach; one past the number of tiers where it reaches all.</summary>
    public int GetCurrentActiveTier()
    {
        for (var tier = 0; tier < TierGoals.Length; tier++) // asked in every frame of a run
            if (TierGoals[tier] > Progress) return tier;
        return TierGoals.Length + 1;
    }

    public bool HasJustCompletedTier() => TierGoals.Contains(Progress);

    /// <summary>The order on the screen: what can be collected first, what is finished last.</summary>
    public virtual int CompareTo(Achievement? other)
    {
        if (other == null) return -1;
        if (IsAchievementCompleted != other.IsAchievementCompleted) return IsAchievementCompleted ? 1 : -1;
        if (IsTierCompleted != other.IsTierCompleted) return IsTierCompleted ? -1 : 1;
        if (CurrentTier != other.CurrentTier) return other.CurrentTier.CompareTo(CurrentTier);
        if (ProgressRatio != other.ProgressRatio) return other.ProgressRatio.CompareTo(ProgressRatio);
        return string.Compare(other.Definition.Type, Definition.Type, StringComparison.InvariantCulture);
    }

    /// <summary>What the game data says of the current tier.</summary>
    internal void TakeTier()
    {
        if (!IsAchievementCompleted) (Goal, NextReward) = (Definition.Tiers[CurrentTier].Goal, Definition.Tiers[CurrentTier].Reward);
    }
}
