/*
 * Checks a condition against the base multiplier, leaving out selected items and crew.
 */
using MAVRO.App;
using MAVRO.Economy.Conditions;

namespace MAVRO.Run.Scoring;

public sealed class RequirementBaseMultiplier(RequirementData data) : RequirementWithOperatorIntInstance(data)
{
    public override bool Validate() => Compare(AppManagers.ScoreMultiplier.BaseMultiplier);
}
