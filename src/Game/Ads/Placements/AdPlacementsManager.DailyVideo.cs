/*
 * Builds a round of daily prizes from a seed kept in the profile and hands them out by index. The
 * getters build the list on demand through EnsureVideoRewardsAreReady;
 * HandleDailyVideoWatchedSuccessfully pays, then moves the counters in the model. When a round is
 * used up the list is dropped, and the next getter builds another from the day's total. Loading a
 * profile drops it too.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Base.Chance;
using MAVRO.Economy.Rewards;

namespace MAVRO.Ads.Placements;

/// <summary>The film of the day: first some fixed prizes, then one that is drawn, and again. All are known beforehand, also after the next start.</summary>
public partial class AdPlacementsManager
{
    /// <summary>
    /// -1 until game data has been read; after that the count is kept. While Data is null the
    /// property answers 0 without storing it, so a later call can still read the real number.
    /// </summary>
    private int _dailyVideoFixedPrizesCount = -1;
    private List<RewardItemData>? _dailyVideoLootableEntries;

    /// <summary>The first of the day.</summary>
    public ListenerList<Action> OnDailyVideoWatched { get; } = new();

    public int DailyVideoFixedPrizesCount => _dailyVideoFixedPrizesCount < 0 && Data != null
        ? _dailyVideoFixedPrizesCount = Data.DailyVideoPlacement?.RewardLootTable?.RewardOverrides?.Length ?? 0
        : Math.Max(0, _dailyVideoFixedPrizesCount);

    public bool HasDailyVideoFixedPrizeLeft => Model.TotalDailyCount < DailyVideoFixedPrizesCount;
    public int GetNextDailyVideoIndex => Model.TotalDailyCount;

    /// <summary>How many the end of a run offers. Below 1: any number.</summary>
    public int GetDailyVideoEndRunCap() => Data?.DailyVideoPlacement?.EndRunSessionCap ?? 0;

    public IReadOnlyList<RewardItemData> GetPreloadedDailyVideoRewards()
    {
        EnsureVideoRewardsAreReady();
        return _dailyVideoLootableEntries ?? [];
    }

    public RewardItemData? GetNextDailyVideoReward()
    {
        EnsureVideoRewardsAreReady();
        // Without a list, Count is null and the comparison is false, so the first entry of the
        // loot table or the placement's own reward steps in.
        if (Model.DailyVideoRewardIndex < _dailyVideoLootableEntries?.Count) return _dailyVideoLootableEntries[Model.DailyVideoRewardIndex];
        var placement = Data?.DailyVideoPlacement;
        return placement?.RewardLootTable is { Entries: [var first, ..] } table ? AppManagers.Rewards.GetRewardFromEntry(table, first) : placement?.Reward;
    }

    public void HandleDailyVideoWatchedSuccessfully(RewardItemData reward)
    {
        // Must come before SetNextDailyVideoRewardIndex, which raises the count from 0.
        if (Model.TotalDailyCount == 0) OnDailyVideoWatched.Raise();
        AddRewardFromAd(reward);
        SetNextDailyVideoRewardIndex();
    }

    private void SetNextDailyVideoRewardIndex()
    {
        var length = GetPreloadedDailyVideoRewards().Count; // one that a killed game owed may be the first that asks
        Model.DailyVideoWatched();
        // With a length of 4, the fourth film brings the index to 4, 4 % 4 is 0 and the round
        // ends. The test for 0 also prevents a division by zero.
        if (length == 0 || Model.DailyVideoRewardIndex % length != 0) return;
        Model.ResetDailyVideoRewardIndex();
        _dailyVideoLootableEntries = null;
    }

    private void EnsureVideoRewardsAreReady()
    {
        // A new day sets the seed to 0, so a list still in memory is built again.
        if (_dailyVideoLootableEntries != null && Model.DailyVideoRewardsSeed != 0 || Data?.DailyVideoPlacement?.RewardLootTable is not { } table) return;
        Model.TrySetDailyVideoSeed(AppCore.Time.ClientUnixToday);
        var (length, watched, random) = (DailyVideoFixedPrizesCount + 1, Model.TotalDailyCount, new MavroRandom(Model.DailyVideoRewardsSeed));
        // With 3 fixed prizes the length is 4: after 2 films the round still starts at 0, after 4
        // films the next one starts at 4.
        var first = watched >= 1 && watched < length ? 0 : watched;
        _dailyVideoLootableEntries = [];
        // The draws share one random source, so their order matters. Entries that give no reward
        // are left out, and the list may be shorter than length.
        for (var i = 0; i < length; i++)
            if (AppManagers.Rewards.GetSeededRewardItemFromLootTable(table, random, first + i) is { } reward) _dailyVideoLootableEntries.Add(reward);
    }
}
