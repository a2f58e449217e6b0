/*
 * Merges small records of what the player was shown or did: notifications, the rating request,
 * popup times and ad counts. Flags stay set once either side has them, and times take the newest.
 * Counts that belong to a timestamp move together with it, so that a number is not paired with
 * another period.
 */
using MAVRO.Ads.Placements;
using MAVRO.Notices.Badges;
using MAVRO.Notices.Popups;
using static MAVRO.Profile.Merging.Choice;

namespace MAVRO.Profile.Merging;

public sealed class InGameNotificationsMerger : ModelMerger<InGameNotificationsModel>
{
    protected override void MergeInner(InGameNotificationsModel source, InGameNotificationsModel other, MergeGameSnapshot gameSnapshot)
    {
        foreach (var theirs in other.CurrentNotifications ?? [])
        {
            // Path and type together identify a notification. A match is merged in place, and one
            // unknown here is added as the same object, not as a copy.
            if (source.GetById(theirs.Path, theirs.Type) is { } ours) ours.Merge(theirs);
            else source.CurrentNotifications.Add(theirs);
        }
    }
}

public sealed class RateAppModelMerger : ModelMerger<RateAppModel>
{
    protected override void MergeInner(RateAppModel source, RateAppModel other, MergeGameSnapshot gameSnapshot)
    {
        source.HasRated |= other.HasRated;
        source.NeverAskForRating |= other.NeverAskForRating;
    }
}

public sealed class RewardedPopupModelMerger : ModelMerger<RewardedPopupModel>
{
    protected override void MergeInner(RewardedPopupModel source, RewardedPopupModel other, MergeGameSnapshot gameSnapshot)
    {
        source.LastTryItemReset = GetNewest(source.LastTryItemReset, other.LastTryItemReset);
        source.LastTimeOfflineEarningsGiven = GetNewest(source.LastTimeOfflineEarningsGiven, other.LastTimeOfflineEarningsGiven);
    }
}

/// <summary>The day's counts stand on the side whose day began first; on the same day, on the side with more.</summary>
public sealed class AdPlacementModelMerger : ModelMerger<AdPlacementsModel>
{
    protected override void MergeInner(AdPlacementsModel source, AdPlacementsModel other, MergeGameSnapshot gameSnapshot)
    {
        // The count belongs to its timestamp, so both come from the later side. At equal times
        // ours stay.
        if (other.MultipleReviveTimestamp > source.MultipleReviveTimestamp)
            (source.MultipleReviveTimestamp, source.MultipleReviveCount) = (other.MultipleReviveTimestamp, other.MultipleReviveCount);

        var (ours, theirs) = (source.AdPlacementsDailyViews.LastCapReset, other.AdPlacementsDailyViews.LastCapReset);
        // At equal resets, 3 views here and 5 there take the other side. The total is compared
        // before it is overwritten, and the index and seed come along, so the day's values stay
        // from one side.
        if (theirs < ours || theirs == ours && source.TotalDailyCount < other.TotalDailyCount)
        {
            source.AdPlacementsDailyViews = other.AdPlacementsDailyViews;
            source.TotalDailyCount = other.TotalDailyCount;
            source.DailyVideoRewardIndex = other.DailyVideoRewardIndex;
            source.DailyVideoRewardsSeed = other.DailyVideoRewardsSeed;
        }
        // These counts are merged by themselves, whichever side's day was taken above.
        MergeOrKeepHighest(source.AdMetersViews?.AdsViews, other.AdMetersViews?.AdsViews);
    }
}
