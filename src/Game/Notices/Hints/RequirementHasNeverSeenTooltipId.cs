/*
 * Passes while the player's seen tooltips hold no entry for the given id.
 */
using MAVRO.Economy.Conditions;

namespace MAVRO.Notices.Hints;

public sealed class RequirementHasNeverSeenTooltipId(RequirementData data) : AbstractRequirementInstance
{
    public override bool Validate() => !Profile.UISeen.LastSeenTooltipIds.ContainsKey(data.Value ?? "");
}
