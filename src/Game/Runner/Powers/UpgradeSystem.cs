/*
 * Finds the config of an upgradable power for the level that the player has reached.
 * MainUpgradeSystemData holds one authored set for each PowerConfigType, and MainUpgradeSystem
 * picks a set by type or by id. The level isn't kept here but read from the current profile on
 * each call, so an upgrade counts from the next GetPower.
 */
using MAVRO.App;
using MAVRO.App.Scenes;

namespace MAVRO.Runner.Powers;

/// <summary>The powers that the player can improve.</summary>
public enum PowerConfigType { Jetpack, SpringShoes, Magnet, DoubleScore }

/// <summary>Knows how strong the player's powers are by now.</summary>
public interface UpgradeSystem
{
    PowerConfig? GetPower(PowerConfigType type);
    PowerConfigSet? GetPowerConfigSet(string powerupId);
}

/// <summary>The levels of a power, and the key of the player's own level in the profile.</summary>
[Authored]
public sealed class PowerupUpgradeSet
{
    public string PowerupId = "";
    public PowerConfigSet PowerConfigSet = null!;
}

public sealed class MainUpgradeSystemData : Component
{
    [Authored] public PowerupUpgradeSet JetpackUpgradeSet { get; private set; }
    [Authored] public PowerupUpgradeSet SpringShoesUpgradeSet { get; private set; }
    [Authored] public PowerupUpgradeSet MagnetUpgradeSet { get; private set; }
    [Authored] public PowerupUpgradeSet DoubleScoreUpgradeSet { get; private set; }

    /// <summary>
    /// Builds a new array at each read, so a caller that reorders it leaves the sets as authored.
    /// </summary>
    public PowerupUpgradeSet[] AllUpgradeSets => [JetpackUpgradeSet, SpringShoesUpgradeSet, MagnetUpgradeSet, DoubleScoreUpgradeSet];
}

public sealed class MainUpgradeSystem : DataThemeSystem<MainUpgradeSystemData, UpgradeSystem>, UpgradeSystem
{
    public PowerConfig? GetPower(PowerConfigType type)
    {
        var set = type switch
        {
            PowerConfigType.Jetpack => _data?.JetpackUpgradeSet,
            PowerConfigType.SpringShoes => _data?.SpringShoesUpgradeSet,
            PowerConfigType.Magnet => _data?.MagnetUpgradeSet,
            PowerConfigType.DoubleScore => _data?.DoubleScoreUpgradeSet,
            _ => null,
        };
        // PowerupId joins the two sides: it selects the level in the profile, and that level
        // selects the config. Without data or a set the result is null.
        return set?.PowerConfigSet.GetPowerAtLevel(AppManagers.Profiles.GetCurrentOrDebugDummy().Upgrades.GetPowerupLevel(set.PowerupId));
    }

    public PowerConfigSet? GetPowerConfigSet(string powerupId) => Array.Find(_data?.AllUpgradeSets ?? [], set => set.PowerupId == powerupId)?.PowerConfigSet;
}
