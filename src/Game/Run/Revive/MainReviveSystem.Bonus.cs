/*
 * Chooses the rewards that go with a revive for an advert, and hands them out. CreateActiveBonus
 * draws either a single reward or a row, by the rules of the mode, and keeps it in ActiveBonus.
 * ActivateReviveBonus later turns the rewards into pickup and powerup events and empties
 * ActiveBonus. The count of advert revives in this run, held by the other half of the class,
 * decides which tables are used and when there is no bonus left.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Rewards;
using MAVRO.Events;

namespace MAVRO.Run.Revive;

/// <summary>What an advert brings besides the revive.</summary>
public partial class MainReviveSystem
{
    /// <summary>
    /// Tries per table before the fallback table gets its turn.
    /// </summary>
    private const int MaxDraws = 4;

    public BaseActiveReviveBonus? ActiveBonus { get; private set; }

    public BaseActiveReviveBonus CreateActiveBonus() => ActiveBonus = Mode.ReviveWithMultipleAdsEnabled ? CreateRow() : CreateSingle();

    /// <summary>
    /// Of a row, only the rewards unlocked so far are invoked. A single offer without a bonus has
    /// an empty ID, which matches no event. Clearing ActiveBonus at the end keeps a second call
    /// from paying out again.
    /// </summary>
    public void ActivateReviveBonus()
    {
        if (ActiveBonus is ActiveSingleReviveBonus single) Invoke(single.ReviveBonus);
        else if (ActiveBonus is ActiveMultipleReviveBonus row)
            foreach (var reward in row.UnlockedBonusDatas) Invoke(reward.ID);
        ActiveBonus = null;
    }

    protected virtual RewardItemData? Draw(string table) => table.Length == 0 ? null : AppManagers.Rewards.GetRewardItemFromLootTable(table);

    private ActiveSingleReviveBonus CreateSingle()
    {
        var (revives, rewards) = (_reviveWithAdsCount.Value, Mode.SingleRewards);
        // The first advert revive draws from the initial table, later ones from the subsequent
        // table. At the cap there is no draw, and the offer stands without a bonus.
        var bonus = revives < Mode.ReviveWithAdsPerRunCap ? Draw(revives == 0 ? rewards.InitialBonusTable : rewards.SubsequentBonusTable) : null;
        return new(GameDataManager.Instance.RunConfiguration?.ReviveWithSingleBonusData, bonus);
    }

    private ActiveMultipleReviveBonus CreateRow()
    {
        var data = GameDataManager.Instance.RunConfiguration?.ReviveWithMultipleBonusData;
        return new(data, ChooseTables() is { } tables ? DrawRow(tables, data?.IllegalBonusCombinations ?? []) : null);
    }

    /// <summary>The better ones only so often in a run and in a day.</summary>
    private string[]? ChooseTables()
    {
        var (revives, profile) = (_reviveWithAdsCount.Value, AppManagers.Profiles.Current.AdPlacement);
        // With a main cap of 1 and a bonus cap of 3, the first revive gets the main tables, the
        // second and third the secondary ones, and the fourth none. Once the daily cap is reached,
        // even the first gets the secondary ones.
        if (revives < Mode.ReviveWithMultipleAdsPerRunCapMain && profile.GetMultipleReviveCount(AppCore.Time.ClientTime) < Mode.ReviveWithMultipleAdsDailyCap)
            return Mode.MultipleReward.MainBonusTables;
        return revives < Mode.ReviveWithBonusPerRunCap ? Mode.MultipleReward.SecondayBonusTables : null;
    }

    /// <summary>Each counts as if it had lain on the track.</summary>
    private static void Invoke(string? reward) => (reward switch
    {
        "magnet" => EventProvider.Pickups_Magnet,
        "springShoes" => EventProvider.Pickups_SpringShoes,
        "doubleScore" => EventProvider.Pickups_DoubleScore,
        "jetpack" => EventProvider.Pickups_Jetpack,
        "mystery_box" => EventProvider.Pickups_MysteryBox,
        "super_mystery_box" => EventProvider.Pickups_SuperMysteryBox,
        "hoverboard" => EventProvider.Powerup_ActivateHoverboard,
        "headstart" => EventProvider.Powerup_HeadstartActivated,
        "scoreBooster" => EventProvider.Powerup_ScoreBoosterActivated,
        _ => null
    })?.DispatchEvent();

    /// <summary>No reward twice, and none beside one that it doesn't go with. A table that yields nothing leaves its place out.</summary>
    private RewardItemData[] DrawRow(string[] tables, IllegalBonusCombination[] forbidden)
    {
        var row = new List<RewardItemData>(tables.Length);
        foreach (var table in tables)
        {
            RewardItemData? drawn = null;
            // A draw that is empty or clashes with the row uses up a try.
            for (var i = 0; i < MaxDraws && drawn == null; i++)
                if (Draw(table) is { } candidate && row.TrueForAll(chosen => GoTogether(chosen.ID, candidate.ID))) drawn = candidate;
            if ((drawn ?? Draw(Mode.MultipleReward.FallbackBonusTable)) is { } taken) row.Add(taken);
        }
        return [.. row];
        bool GoTogether(string? a, string? b) => a != b && !Array.Exists(forbidden, pair => pair.Forbids(a, b));
    }
}
