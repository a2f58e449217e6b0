/*
 * Two conditions on the player's whereabouts, read from ThemeSystem at each Validate, so the
 * answer can change as they travel.
 */
using MAVRO.Economy.Conditions;
using MAVRO.Track.Themes;

namespace MAVRO.Challenges.Cities;

public sealed class RequirementIsCity(RequirementData data) : RequirementStringArrayInstance(data) { public override bool Validate() => Compare(ThemeSystem.Instance.CurrentCity); }
public sealed class RequirementHasNotTravelled : AbstractRequirementInstance { public override bool Validate() => !ThemeSystem.Instance.HasTravelled; }
