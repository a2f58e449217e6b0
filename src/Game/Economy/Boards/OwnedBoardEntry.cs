/*
 * Keeps what the player has of one board, as a map from upgrade id to an on/off value that can
 * expire. A key in the map means the upgrade is owned, and the value under it says whether it is
 * on. An upgrade must be added before its state can be set; a wrong order is logged and changes
 * nothing. Merge joins in the same board from another profile.
 */
using MAVRO.Base.Json;
using MAVRO.Base.Logging;
using MAVRO.Profile.Expiring;

namespace MAVRO.Economy.Boards;

/// <summary>A board that the player has, with its upgrades on and off.</summary>
public sealed class OwnedBoardEntry
{
    [SerializedAs("id")] public string? ID;
    [SerializedAs("ownedUpgrades")] public Dictionary<string, ExpirableValue<bool>> OwnedUpgrades = [];

    public void AddUpgrade(string upgradeId, bool on)
    {
        if (!OwnedUpgrades.TryAdd(upgradeId, ExpirableFactory.Permanent(on)))
            EngineLog.Error($"Trying to add upgrade with id '{upgradeId}', but it's already owned. Board: {ID}");
    }

    public bool HasUpgrade(string upgradeId) => OwnedUpgrades.ContainsKey(upgradeId);
    public bool IsUpgradeOn(string upgradeId) => OwnedUpgrades.TryGetValue(upgradeId, out var upgrade) && upgrade.Value;
    public List<string> GetActiveUpgrades() => [.. OwnedUpgrades.Where(upgrade => upgrade.Value.Value).Select(upgrade => upgrade.Key)];

    public void SetUpgradeState(string upgradeId, bool on)
    {
        if (OwnedUpgrades.TryGetValue(upgradeId, out var upgrade)) upgrade.Value = on;
        else EngineLog.Error($"{ID}: Trying to set state for upgrade {upgradeId} that we don't own! This shouldn't be happening! ");
    }

    /// <summary>Whatever is switched on over there is switched on here. What either side has for good stays for good.</summary>
    public void Merge(OwnedBoardEntry otherBoard)
    {
        foreach (var (id, theirs) in otherBoard.OwnedUpgrades ?? [])
        {
            // An upgrade missing here is taken over as the same object, so both boards share it
            // afterwards.
            if (!OwnedUpgrades.TryGetValue(id, out var ours)) OwnedUpgrades[id] = theirs;
            else if (ours.ExpirationType != ExpirationType.None && (theirs.Value || theirs.ExpirationType == ExpirationType.None))
                OwnedUpgrades[id] = ExpirableFactory.From(ours.Value || theirs.Value, theirs.ExpirationType, theirs.ExpirationValue);
            else ours.Value |= theirs.Value;
        }
    }
}
