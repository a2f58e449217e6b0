/*
 * Stores the player's power-up levels and active modifiers, the latter by modifier id. Rewards
 * enter modifiers through SetPermanentModifier or SetTimedModifier, and ProfileUpgradeExpirator
 * has CheckExpired remove those that are over. Questions by id look at one entry; questions by
 * type and subtype go through them all. Changes to modifiers raise OnUpgradesChanged, while those
 * to levels raise OnPowerupLevelChanged instead.
 */
using MAVRO.Base.Json;
using MAVRO.Base.Numbers;
using MAVRO.Economy.Rewards;
using MAVRO.Profile;
using MAVRO.Profile.Expiring;

namespace MAVRO.Economy.Upgrades;

/// <summary>What makes runs yield more: the levels of the power-ups, and modifiers like doubled coins.</summary>
public sealed class UpgradesModel : ModelBase
{
    public const string StaticIdentifier = "upgrades", FilePath = "upgrades.json";
    public const int MaxPowerupUpgradeLevel = 6;

    [SerializedAs("activeModifiers")] public Dictionary<string, ExpirableValue<ActiveModifierEntry>> ActiveModifiers = [];
    [SerializedAs("powerupLevels")] public Dictionary<string, SafeInt> PowerupLevels = [];

    public ListenerList<Action<string, int, RewardOrigin>> OnPowerupLevelChanged { get; } = new();
    public ListenerList<Action> OnUpgradesChanged { get; } = new();

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    public int GetPowerupLevel(string powerupId) => PowerupLevels.GetValueOrDefault(powerupId);

    /// <summary>Never down, and never beyond the highest level. Listeners hear of every try.</summary>
    public void UpgradePowerupLevel(string powerupId, int targetLevel, RewardOrigin origin)
    {
        // A level above 6 is refused, not cut down to 6: from 3, a target of 5 is stored, while 2
        // or 7 leaves 3. Listeners get the target either way, so the stored level has to come from
        // GetPowerupLevel.
        if (targetLevel <= MaxPowerupUpgradeLevel && GetPowerupLevel(powerupId) < targetLevel) PowerupLevels[powerupId] = targetLevel;
        OnPowerupLevelChanged.Raise(powerupId, targetLevel, origin);
        NotifyChanges();
    }

    /// <summary>
    /// Only presence counts: a modifier past its time is still there until CheckExpired removes it.
    /// </summary>
    public bool HasModifierFor(string modifierId) => ActiveModifiers.ContainsKey(modifierId);
    public bool HasModifierFor(ModifierType type, ModifierSubType subType) => Find(type, subType) != null;
    public bool HasPermanentModifierFor(string modifierId) => GetModifier(modifierId) is { ExpirationType: ExpirationType.None };
    public ExpirableValue<ActiveModifierEntry>? GetModifier(string modifierId) => ActiveModifiers.GetValueOrDefault(modifierId);
    /// <summary>
    /// Cuts off the fraction, so 2.9 gives 2. A modifier that isn't there gives 0.
    /// </summary>
    public int GetModifierAmount(string modifierId) => (int)(GetModifier(modifierId)?.Value.Value.Value ?? 0);

    /// <summary>Empty if there is none.</summary>
    public string GetModifierIdFor(ModifierType type, ModifierSubType subType) => Find(type, subType)?.Value.Id ?? "";

    /// <summary>In milliseconds. -1 for what never ends, or isn't there.</summary>
    public long GetRemainingTimeFor(long clientUnixTime, string modifierId) => GetModifier(modifierId)?.RemainingTime(clientUnixTime) ?? -1;

    /// <inheritdoc cref="GetRemainingTimeFor(long, string)"/>
    public long GetRemainingTimeFor(long clientUnixTime, ModifierType type, ModifierSubType subType) => Find(type, subType)?.RemainingTime(clientUnixTime) ?? -1;

    /// <summary>What all modifiers of this kind add up to.</summary>
    public float GetTotalModifierFor(ModifierType type, ModifierSubType subType)
    {
        var sum = 0f;
        foreach (var entry in ActiveModifiers.Values)
            if (entry.Value.Type == type && entry.Value.SubType == subType) sum += entry.Value.Value;
        return sum;
    }

    /// <summary>
    /// The id is the key, so setting a modifier again replaces its value and its end; nothing is
    /// added to the time left. The numbers are copied, so the entry keeps them when game data
    /// changes.
    /// </summary>
    public void SetModifier(ModifierData data, ExpirationType expirationType, long expirationTime)
    {
        var entry = new ActiveModifierEntry { Id = data.ID, Type = data.ModifierType, SubType = data.ModifierSubType, Value = data.Value };
        ActiveModifiers[data.ID] = ExpirableFactory.From(entry, expirationType, expirationTime);
        NotifyUpgrades();
    }

    public void SetPermanentModifier(ModifierData data) => SetModifier(data, ExpirationType.None, 0);
    /// <summary>
    /// Modifiers bound to a season come this way too: UpgradesMetaHelper has their end worked out
    /// as a time beforehand.
    /// </summary>
    public void SetTimedModifier(ModifierData data, long expirationTime) => SetModifier(data, ExpirationType.Time, expirationTime);

    public void ClearModifier(string modifierId)
    {
        ActiveModifiers.Remove(modifierId);
        NotifyUpgrades();
    }

    public void CheckExpired(long clientUnixTime)
    {
        var hasChanged = false;
        // The single | matters: it evaluates the right side for every entry, where || would stop
        // removing after the first. Dictionary allows Remove during its enumeration, but not
        // adding.
        foreach (var (id, entry) in ActiveModifiers) hasChanged |= entry.IsExpired(clientUnixTime) && ActiveModifiers.Remove(id);
        if (hasChanged) NotifyUpgrades();
    }

    /// <summary>
    /// Stops at the first match. If several modifiers are of one kind, the id and remaining time
    /// asked for by kind belong to that one alone, whereas GetTotalModifierFor counts them all.
    /// </summary>
    private ExpirableValue<ActiveModifierEntry>? Find(ModifierType type, ModifierSubType subType)
    {
        foreach (var entry in ActiveModifiers.Values)
            if (entry.Value.Type == type && entry.Value.SubType == subType) return entry;
        return null;
    }

    private void NotifyUpgrades()
    {
        NotifyChanges();
        OnUpgradesChanged.Raise();
    }
}
