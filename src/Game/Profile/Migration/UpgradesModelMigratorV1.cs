using MAVRO.Base.Numbers;
using MAVRO.Economy.Upgrades;

namespace MAVRO.Profile.Migration;

/// <summary>The first form had a switch for doubled coins. Now they are a modifier that lasts.</summary>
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
