using MAVRO.LiveEvents.SeasonHunt;

namespace MAVRO.Profile.Migration;

/// <summary>In the first form a tier had one reward. Now it has a list of them.</summary>
public sealed class SeasonHuntModelMigratorV1 : ModelMigrator<SeasonHuntModelV1, SeasonHuntModel>
{
    protected override SeasonHuntModel MigrateInner(SeasonHuntModelV1 older) => new()
    {
        CollectedTokens = older.CollectedTokens,
        CurrentTimeSlotId = older.CurrentTimeSlotId,
        Rewards = [.. (older.Rewards ?? [])
            .Where(state => state != null)
            .Select(state => new SeasonHuntRewardState { TierIndex = state.TierIndex, MainRewardsStatus = [state.MainRewardsStatus] })],
        ShownNewSeasonPopup = older.ShownNewSeasonPopup,
        LastUnlockedTierSeen = older.LastUnlockedTierSeen,
        HasClaimedFirstSeasonHuntReward = older.HasClaimedFirstSeasonHuntReward
    };
}
