/*
 * Reports a claimed gift of a login calendar. AsClaim makes a new event and adds the feature's
 * details, then those of the claim; the large gift takes the same path with a tier number of its
 * own.
 */
using MAVRO.Analytics.Validation;
using MAVRO.LiveEvents.Calendars;
using MAVRO.Missions.Sets;
using MAVRO.Track.Themes;

namespace MAVRO.Analytics.Features;

/// <summary>A gift of a login calendar is taken.</summary>
public sealed class CalendarSharedEvent() : SharedFeatureBaseEvent(NameClaimed)
{
    public const string FeatureId = "dailyLogin";

    /// <summary>Stands for the large gift at the end.</summary>
    private const int MegaTier = 999;

    /// <param name="tier">The day, from 0.</param>
    public static SharedFeatureBaseEvent AsClaim(CalendarInstanceData calendar, CalendarClaimMethod method, int tier) => new CalendarSharedEvent()
        .WithDefaultParameters(FeatureId, calendar.CalendarID, ThemeSystem.Instance.GetFeaturedOrBuiltInCityID())
        .WithClaimInfo(GetClaimType(method), calendar.DailyRewardStates.Count, tier, SharedFeaturePlacementType.Default);

    /// <summary>
    /// The count of days stays as it is, so with 7 daily gifts tiers is sent as 6 and tier_no as
    /// 999, far past the last day.
    /// </summary>
    public static SharedFeatureBaseEvent AsMegaRewardClaim(CalendarInstanceData calendar, CalendarClaimMethod method) => AsClaim(calendar, method, MegaTier);

    /// <summary>
    /// Asks for no run or requirements, since AsClaim adds neither.
    /// </summary>
    public override AnalyticsDataEventValidator GetValidator() => AddClaimParametersValidators(AddDefaultParametersValidators(new()));

    /// <summary>
    /// Only the two late ways are told apart. A method added to the enum later counts as Default
    /// until it gets a line here.
    /// </summary>
    private static SharedFeatureClaimType GetClaimType(CalendarClaimMethod method) => method switch
    {
        CalendarClaimMethod.LateAds => SharedFeatureClaimType.ForcedAd,
        CalendarClaimMethod.LateCurrency => SharedFeatureClaimType.ForcePaid,
        _ => SharedFeatureClaimType.Default
    };
}
