using MAVRO.Base.Numbers;
using MAVRO.Economy.Upgrades;

namespace MAVRO.Profile.Migration;

/// <summary>Doubled coins were a switch.</summary>
public sealed class UpgradesModelMigratorV1 : ModelMigrator<UpgradesModelV1, UpgradesModel>
{
    internal const string DoubleCoins = "doubleCoins";

    protected override UpgradesModel MigrateInner(UpgradesModelV1 older)
    {
        var upgrades = new UpgradesModel { PowerupLevels = (older.PowerupLevels ?? []).ToDictionary(entry => entry.Key, entry => new SafeInt(entry.Value)) };
        if (older.DoubleCoinsActive) upgrades.SetPermanentModifier(new() { ID = DoubleCoins, ModifierType = ModifierType.RunMultiplier, ModifierSubType = ModifierSubType.Coin, Value = 2 });
        return upgrades;
    }
}
