/*
 * Holds one loot line for display: which thing, the least and most of it, its chance and the
 * category it is listed under.
 */
using System.Globalization;
using MAVRO.Economy.Rewards;

namespace MAVRO.Screens.Rewards;

/// <summary>One line of what a box may hold.</summary>
public sealed class LootTableVisualEntry
{
    public LootTableEntryType Type { get; set; }
    public string? ID { get; set; }
    public int Min { get; set; }
    public int Max { get; set; }

    /// <summary>From 0 to 1.</summary>
    public float Chance { get; set; }

    public EntryVisualizationCategory Category { get; set; }

    /// <summary>
    /// The invariant culture keeps numbers alike in every language.
    /// </summary>
    public override string ToString() => string.Format(CultureInfo.InvariantCulture, "Entry: {0} {1} {2}-{3} Chance: {4}", ID, Type, Min, Max, Chance);
}
