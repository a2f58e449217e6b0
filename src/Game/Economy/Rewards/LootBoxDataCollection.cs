/*
 * Holds the boxes by id and lets key references find them.
 */
using MAVRO.Backend.GameData;
using MAVRO.Base.Json;

namespace MAVRO.Economy.Rewards;

/// <summary>The boxes there are.</summary>
public sealed class LootBoxDataCollection : IReferencedSection
{
    [SerializedAs("lootboxes")] public Dictionary<string, LootBoxData> LootBoxes = [];

    /// <summary>
    /// A dictionary throws on a null key, so a missing id is answered with null beforehand.
    /// </summary>
    public LootBoxData? GetLootBoxData(string? id) => string.IsNullOrEmpty(id) ? null : LootBoxes.GetValueOrDefault(id);
    public void RegisterReferences() => TypedKeyReferences.CreateEntry<LootBoxData>().Register(() => LootBoxes);
}
