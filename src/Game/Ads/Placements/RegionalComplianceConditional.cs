/*
 * Caps a placement when the consent region is "de", the daily count was last reset on the client's
 * current date and it has reached 8, so 8 views counted yesterday don't block today.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Base.Ads.Capping;

namespace MAVRO.Ads.Placements;

/// <summary>Germany allows only so many films of the day.</summary>
public sealed class RegionalComplianceConditional : ClientCappingConditional
{
    public const int DailyCapGermany = 8;
    private const string Germany = "de";

    public override bool IsPlacementCapped
    {
        get
        {
            var (profile, views) = (AppManagers.Profiles.Current, AppManagers.Profiles.Current.AdPlacement);
            var isCountOfToday = views.AdPlacementsDailyViews.LastCapReset.Date == AppCore.Time.ClientToday;
            return profile.DataConsent.Region == Germany && isCountOfToday && views.TotalDailyCount >= DailyCapGermany;
        }
    }
}
