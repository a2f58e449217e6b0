using MAVRO.Core.Json;
using MAVRO.Core.Logging;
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

    /// <summary>Whatever is switched on over there is switched on here.</summary>
    public void Merge(OwnedBoardEntry otherBoard)
    {
        foreach (var (id, upgrade) in otherBoard.OwnedUpgrades ?? [])
            if (!OwnedUpgrades.ContainsKey(id) || upgrade.Value) OwnedUpgrades[id] = upgrade;
    }
}
