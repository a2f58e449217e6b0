/*
 * Ties the rating model to the player's total runs for game data conditions.
 */
using MAVRO.Economy.Conditions;

namespace MAVRO.Notices.Popups;

public sealed class RequirementShouldAskForRating : AbstractRequirementInstance
{
    public override bool Validate() => Profile.RateApp.ShouldAskForRating(Profile.Stats.TotalRuns);
}
