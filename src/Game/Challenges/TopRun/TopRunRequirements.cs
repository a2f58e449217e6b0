/*
 * Two conditions on the weekly tournament, read afresh from the profile or from TopRunManager at
 * each Validate.
 */
using MAVRO.App;
using MAVRO.Economy.Conditions;

namespace MAVRO.Challenges.TopRun;

public sealed class RequirementHasTopRunRewards : AbstractRequirementInstance
{
    public override bool Validate() => Profile.TopRun.HasUnclaimedReward && Profile.TopRun.UnsubmittedScore.Score > 0;
}

/// <summary>How many hours the weekly tournament still lasts.</summary>
public sealed class RequirementHoursFromTopRunEnd(RequirementData data) : RequirementWithOperatorDoubleInstance(data)
{
    /// <summary>
    /// Negated so that an end three hours ahead compares as 3; without a tournament it fails.
    /// </summary>
    public override bool Validate() => AppManagers.TopRun.ActiveTopRun is { } tournament && Compare(-Since(tournament.end).TotalHours);
}
