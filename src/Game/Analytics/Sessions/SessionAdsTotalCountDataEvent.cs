/*
 * Packs the advert counts of a SessionData into as many events as the places need. Split copies
 * both lists of groups, so the session's own stay whole, then fills event after event until the
 * copies are empty. GetValidator declares both parameters optional, since either kind may run out
 * first.
 */
using MAVRO.Analytics.Events;
using MAVRO.Analytics.Validation;
using MAVRO.Base.Json;

namespace MAVRO.Analytics.Sessions;

/// <summary>The adverts of a session. Values are short, so one event holds only one or two places of each kind.</summary>
public sealed class SessionAdsTotalCountDataEvent() : AnalyticsDataEvent("ad_totals")
{
    public const string RewardedAdKey = "rewarded_video", InterstitialKey = "interstitial";

    public static List<SessionAdsTotalCountDataEvent> Split(SessionData data)
    {
        var (rewarded, interstitials) = (data.RewardedVideoPlacements.Values.ToList(), data.InterstitialPlacements.Values.ToList());
        List<SessionAdsTotalCountDataEvent> events = [];
        while (rewarded.Count + interstitials.Count > 0)
        {
            var totals = new SessionAdsTotalCountDataEvent();
            totals.AddSome(RewardedAdKey, rewarded);
            totals.AddSome(InterstitialKey, interstitials);
            events.Add(totals);
        }
        return events;
    }

    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator()
        .Add<string>(RewardedAdKey, isMandatory: false, mayBeNull: false).Add<string>(InterstitialKey, isMandatory: false, mayBeNull: false);

    private void AddSome(string name, List<SessionAdDataGroup> groups)
    {
        // A kind with nothing left gets no parameter at all, rather than an empty list.
        if (groups.Count == 0) return;
        List<SessionAdDataGroup> some = [];
        TryToExtract(some, groups);
        AddParameter(name, JsonApi.Serialize(some, typeof(List<SessionAdDataGroup>)));
    }

    private static void TryToExtract(List<SessionAdDataGroup> into, List<SessionAdDataGroup> groups)
    {
        // Four groups leave as 2, 1 and 1, five as 2, 2 and 1. The caller must pass at least one,
        // or GetRange throws.
        var count = groups.Count > 2 ? 2 : 1;
        into.AddRange(groups.GetRange(0, count));
        groups.RemoveRange(0, count);
    }
}
