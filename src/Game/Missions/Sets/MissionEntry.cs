using MAVRO.Base.Json;

namespace MAVRO.Missions.Sets;

/// <summary>One mission of the current set.</summary>
public sealed class MissionEntry
{
    [SerializedAs("missionGoal")] public int Goal;

    /// <summary>As much of the progress as the player has been shown.</summary>
    [SerializedAs("claimedProgress")] public int ClaimedProgress;
    [SerializedAs("missionProgress")] public int Progress;
    [SerializedAs("missionCompleted")] public bool Completed;
    public MissionTarget Target;
    public MissionCondition Condition;
    public MissionCompletion CompletionType = MissionCompletion.Objective;
    public SharedFeaturePlacementType ClaimPlacementType;
    public int Index;

    /// <summary>The player has been shown all of it.</summary>
    public bool Claimed => ClaimedProgress == Progress;
    public bool CompletedAndClaimed => Claimed && Completed;

    public MissionEntry Clone() => new()
    {
        Goal = Goal,
        ClaimedProgress = ClaimedProgress,
        Progress = Progress,
        Completed = Completed,
        Target = Target,
        Condition = Condition,
        CompletionType = CompletionType,
        Index = Index
    };

    /// <summary>Another goal means another mission.</summary>
    public void Merge(MissionEntry other)
    {
        if (other.Goal != Goal) return;
        if (other.Progress > Progress) (Progress, ClaimedProgress) = (other.Progress, other.ClaimedProgress);
        Completed |= other.Completed;
    }
}
