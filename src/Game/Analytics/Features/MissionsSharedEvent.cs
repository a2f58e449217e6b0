/*
 * Reports a mission that is done, and later its being shown as done. Both start with Describe for
 * the set and the run, add the mission's place in the set, and end with its progress, goal and
 * condition. The set is the sub id of the feature, and the mission is told by its index as the
 * tier.
 */
using System.Globalization;
using MAVRO.Analytics.Validation;
using MAVRO.Missions.Sets;
using MAVRO.Track.Themes;

namespace MAVRO.Analytics.Features;

/// <summary>A mission is done, or the player has been shown that it is.</summary>
public sealed class MissionsSharedEvent(string name) : SharedFeatureBaseEvent(name)
{
    public const string FeatureId = "mission";

    /// <param name="set">From 1.</param>
    /// <param name="missions">How many are in it.</param>
    public static SharedFeatureBaseEvent AsUnlock(MissionEntry mission, int set, int missions, int runNumber) => new MissionsSharedEvent(NameUnlocked)
        .Describe(set, runNumber)
        .WithUnlockInfo(mission.CompletionType.ToString(), missions, mission.Index)
        .WithRequirements(mission.Target.ToString(), mission.Progress, mission.Goal, mission.Condition.ToString());

    /// <inheritdoc cref="AsUnlock"/>
    public static SharedFeatureBaseEvent AsClaim(MissionEntry mission, int set, int missions, SharedFeaturePlacementType placement, int runNumber) => new MissionsSharedEvent(NameClaimed)
        .Describe(set, runNumber)
        .WithClaimInfo(SharedFeatureClaimType.Default, missions, mission.Index, placement)
        .WithRequirements(mission.Target.ToString(), mission.Progress, mission.Goal, mission.Condition.ToString());

    /// <summary>
    /// One validator serves both names: the claim type and placement, which an unlock doesn't have,
    /// are optional in it.
    /// </summary>
    public override AnalyticsDataEventValidator GetValidator() =>
        AddRequirementsParametersValidators(AddClaimParametersValidators(AddRunParametersValidators(AddDefaultParametersValidators(new()))));

    /// <summary>
    /// The set becomes a text in the same way under any language setting: set 12 is "12". The city
    /// is the theme system's featured or built-in one, not the one being played.
    /// </summary>
    private SharedFeatureBaseEvent Describe(int set, int runNumber) =>
        WithDefaultParameters(FeatureId, set.ToString(CultureInfo.InvariantCulture), ThemeSystem.Instance.GetFeaturedOrBuiltInCityID()).WithRunInfo(runNumber);
}
