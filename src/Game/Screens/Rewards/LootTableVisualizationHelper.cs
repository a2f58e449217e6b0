using MAVRO.App;
using MAVRO.Economy.Rewards;

namespace MAVRO.Screens.Rewards;

/// <summary>Turns a loot table into what the player may read: the common things first, each once, with the chance that it comes.</summary>
public static class LootTableVisualizationHelper
{
    public const string MysteryBoxIdLootableID = "mysteryBox_loottable", SuperMysteryBoxLootableID = "super_mysteryBox_loottable";

    /// <summary>What this player could get. The chances are those of the whole table, so they may add up to less than 1.</summary>
    public static List<LootTableVisualEntry> GetLootTableVisualization(LootTableData table)
    {
        var totalWeight = (float)table.Entries.Sum(entry => entry.Weight);
        var jackpot = GetJackpot(table.ID);
        return [.. table.Entries.Select(entry => GetGivableEntryData(entry, table)).OfType<LootTableEntryData>()
            .GroupBy(entry => entry.VisualizationCategory).OrderBy(category => category.Key)
            .SelectMany(category => ConvertToVisualEntries(category.Select(entry => Override(entry, jackpot)), totalWeight))];
    }

    /// <summary>The table itself changes when the game data is next processed; the day may have begun since.</summary>
    private static LootTableOverride? GetJackpot(string tableId)
    {
        var (events, latest) = (AppManagers.LiveEvents, AppManagers.LiveEvents.GetLatestEventId());
        return tableId switch
        {
            MysteryBoxIdLootableID => events.GetMegaJackpotLootTableOverride(latest),
            SuperMysteryBoxLootableID => events.GetSuperMegaJackpotLootTableOverride(latest),
            _ => null
        };
    }

    private static LootTableEntryData Override(LootTableEntryData entry, LootTableOverride? jackpot) =>
        jackpot is { ToOverride: [var former, ..], ToOverrideWith: [var other, ..] } && entry.Equals(former) ? other : entry;

    /// <summary>What comes in its place where the player has no use for it. None: nothing that could be foretold.</summary>
    private static LootTableEntryData? GetGivableEntryData(LootTableEntryData entry, LootTableData table)
    {
        for (var fallback = 0; entry.Type is LootTableEntryType.Token or LootTableEntryType.Trophy && !AppManagers.Rewards.IsValid(entry); fallback++)
        {
            if (table.FallbackBehaviours is not { } all || fallback >= all.Length || all[fallback] is not { Behaviour: RollFallbackBehaviour.Reward, Reward: { } reward }) return null;
            entry = new()
            {
                Type = reward.Type,
                ID = reward.ID,
                Weight = entry.Weight,
                Min = reward.Min,
                Max = reward.Max,
                Multiplier = reward.Multiplier,
                VisualizationCategory = reward.VisualizationCategory,
            };
        }
        return entry;
    }

    private static IEnumerable<LootTableVisualEntry> ConvertToVisualEntries(IEnumerable<LootTableEntryData> entries, float totalWeight) =>
        entries.GroupBy(entry => (entry.Type, entry.ID)).Select(same => new LootTableVisualEntry
        {
            Type = same.Key.Type,
            ID = same.Key.ID,
            Min = same.Min(entry => entry.Min),
            Max = same.Max(entry => entry.Max),
            Chance = same.Sum(entry => entry.Weight) / totalWeight,
            Category = same.First().VisualizationCategory,
        });
}
