using MAVRO.Economy.Rewards;

namespace MAVRO.Missions.Sets;

/// <summary>How the missions stood at some moment, for a screen to start from.</summary>
public sealed class ActiveMissionsSnapshot(IEnumerable<MissionEntry> entries, int currentMissionSet, RewardItemData? reward)
{
    public int CurrentMissionSet { get; } = currentMissionSet;
    public IReadOnlyList<MissionEntry> MissionEntries { get; } = [.. entries];

    /// <summary>The reward for the whole set.</summary>
    public RewardItemData? Reward { get; } = reward;
}
