using MAVRO.App;
using MAVRO.Economy.Conditions;

namespace MAVRO.Missions.Sets;

/// <summary>A finished set waits, and would still raise the multiplier.</summary>
public sealed class RequirementUnclaimedMissionSet : AbstractRequirementInstance
{
    public override bool Validate() =>
        AppManagers.ScoreMultiplier.MaxMissionMultiplier >= AppManagers.Missions.CurrentMissionSetIndex && AppManagers.Missions.IsActiveSetClaimable;
}
