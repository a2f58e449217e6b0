/*
 * Reports tiers of the season's ladder, reached or claimed. Both static methods make a new event,
 * let Describe add the hunt and the run, and then add the tier: an unlock says how it was reached,
 * a claim carries a claim type.
 */
using MAVRO.Analytics.Validation;
using MAVRO.LiveEvents.SeasonHunt;
using MAVRO.Missions.Sets;
using MAVRO.Track.Themes;

namespace MAVRO.Analytics.Features;

/// <summary>A tier of the season's ladder is reached, or its rewards are taken.</summary>
public sealed class SeasonHuntSharedEvent(string name) : SharedFeatureBaseEvent(name)
{
    public const string SeasonHuntID = "seasonHunt";

    /// <param name="isKeyUnlocked">Paid for, not found.</param>
    public static SharedFeatureBaseEvent AsUnlock(SeasonHunt hunt, int tier, int runNumber, bool isKeyUnlocked) => new SeasonHuntSharedEvent(NameUnlocked)
        .Describe(hunt, runNumber)
        .WithUnlockInfo(GetUnlockType(isKeyUnlocked), hunt.Tiers.Count, tier, SharedFeaturePlacementType.Default);

    /// <summary>
    /// The type is Default for every claim here, so how the tier was unlocked is told only by the
    /// unlock event.
    /// </summary>
    public static SharedFeatureBaseEvent AsClaim(SeasonHunt hunt, int tier, int runNumber) => new SeasonHuntSharedEvent(NameClaimed)
        .Describe(hunt, runNumber)
        .WithClaimInfo(SharedFeatureClaimType.Default, hunt.Tiers.Count, tier, SharedFeaturePlacementType.Default);

    /// <summary>
    /// Requirements are not asked for, as neither method adds them.
    /// </summary>
    public override AnalyticsDataEventValidator GetValidator() =>
        AddClaimParametersValidators(AddRunParametersValidators(AddDefaultParametersValidators(new())));

    /// <summary>
    /// The enum's name itself is sent, "Keys" or "TokenPickups", so renaming a member changes the
    /// data.
    /// </summary>
    private static string GetUnlockType(bool isKeyUnlocked) => (isKeyUnlocked ? SharedUnlockType.Keys : SharedUnlockType.TokenPickups).ToString();

    /// <summary>
    /// The hunt's own id is the sub id, so that seasons can be told apart under the one feature id.
    /// </summary>
    private SharedFeatureBaseEvent Describe(SeasonHunt hunt, int runNumber) =>
        WithDefaultParameters(SeasonHuntID, hunt.ID, ThemeSystem.Instance.GetFeaturedOrBuiltInCityID()).WithRunInfo(runNumber);
}
