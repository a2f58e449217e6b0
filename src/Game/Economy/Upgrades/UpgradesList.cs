using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Shop;

namespace MAVRO.Economy.Upgrades;

/// <summary>What buys the levels of one power-up.</summary>
public sealed class UpgradesList
{
    private readonly string _levelsKey = Guid.NewGuid().ToString();

    /// <summary>The name of the power-up.</summary>
    [SerializedAs("upgradeType")] public string UpgradeType = "";

    /// <summary>Products, the one for level 1 first.</summary>
    [SerializedAs("levels"), TypedKeyReference(typeof(ProductData))] public string[] LevelIds = [];

    public IReadOnlyList<ProductData?> Levels => KeyReference<ProductData>.GetArray(_levelsKey, LevelIds) ?? [];
}
