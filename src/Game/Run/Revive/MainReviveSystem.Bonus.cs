using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Rewards;
using MAVRO.Events;

namespace MAVRO.Run.Revive;

/// <summary>What an advert brings besides the revive.</summary>
public partial class MainReviveSystem
{
    private const int MaxDraws = 4;

    public BaseActiveReviveBonus? ActiveBonus { get; private set; }

    public BaseActiveReviveBonus CreateActiveBonus()
    {
        var (revives, configuration) = (_reviveWithAdsCount.Value, GameDataManager.Instance.RunConfiguration);
        if (Mode.ReviveWithMultipleAdsEnabled)
        {
            var isMain = revives < Mode.ReviveWithMultipleAdsPerRunCapMain && AppManagers.Profiles.Current.AdPlacement.GetMultipleReviveCount(AppCore.Time.ClientTime) < Mode.ReviveWithMultipleAdsDailyCap;
            var tables = isMain ? Mode.MultipleReward.MainBonusTables : revives < Mode.ReviveWithBonusPerRunCap ? Mode.MultipleReward.SecondayBonusTables : null;
            return ActiveBonus = new ActiveMultipleReviveBonus(configuration?.ReviveWithMultipleBonusData, tables == null ? null : DrawRow(tables, configuration?.ReviveWithMultipleBonusData.IllegalBonusCombinations ?? []));
        }
        var bonus = revives < Mode.ReviveWithAdsPerRunCap ? Draw(revives == 0 ? Mode.SingleRewards.InitialBonusTable : Mode.SingleRewards.SubsequentBonusTable) : null;
        return ActiveBonus = new ActiveSingleReviveBonus(configuration?.ReviveWithSingleBonusData, bonus);
    }

    public void ActivateReviveBonus()
    {
        if (ActiveBonus is ActiveSingleReviveBonus single) Invoke(single.ReviveBonus);
        else if (ActiveBonus is ActiveMultipleReviveBonus row)
            foreach (var reward in row.UnlockedBonusDatas) Invoke(reward.ID);
        ActiveBonus = null;
    }

    protected virtual RewardItemData? Draw(string table) => table.Length == 0 ? null : AppManagers.Rewards.GetRewardItemFromLootTable(table);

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
            for (var i = 0; i < MaxDraws && drawn == null; i++)
                if (Draw(table) is { } candidate && !row.Exists(chosen => chosen.ID == candidate.ID || Array.Exists(forbidden, pair => pair.Forbids(chosen.ID, candidate.ID)))) drawn = candidate;
            if ((drawn ?? Draw(Mode.MultipleReward.FallbackBonusTable)) is { } taken) row.Add(taken);
        }
        return [.. row];
    }
}
