using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Conditions;
using MAVRO.Economy.Rewards;

namespace MAVRO.Ads.Placements;

/// <summary>A place where the player may watch an advert for a reward.</summary>
public class AdPlacementData : BaseAdPlacementData
{
    [SerializedAs("rewardLootTable"), TypedKeyReference(typeof(LootTableData))] public string? RewardLootTableId;

    /// <summary>What the film brings. It counts before the loot table.</summary>
    [SerializedAs("reward")] public RewardItemData? Reward;
    [SerializedAs("rviPlacementId")] public string? RviPlacementId;
    [SerializedAs("rviEnabled")] public bool RviEnabled;
    [SerializedAs("rviRequirements")] public RequirementsCollection? RviRequirements;

    public LootTableData? RewardLootTable => KeyReference<LootTableData>.Get(RewardLootTableId);
}
