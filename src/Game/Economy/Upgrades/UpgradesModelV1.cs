/*
 * Reads the older layout of upgrades, with a flag for doubled coins and plain numbers for levels,
 * under the identifier UpgradesModel has.
 */
using MAVRO.Base.Json;
using MAVRO.Profile;

namespace MAVRO.Economy.Upgrades;

/// <summary>How upgrades were stored before. Only read.</summary>
public sealed class UpgradesModelV1 : ModelBase
{
    [SerializedAs("doubleCoinsActive")] public bool DoubleCoinsActive;
    [SerializedAs("powerupLevels")] public Dictionary<string, int>? PowerupLevels;

    public override string Identifier => UpgradesModel.StaticIdentifier;
    public override string FileName => "";
}
