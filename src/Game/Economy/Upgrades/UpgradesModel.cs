using MAVRO.Core.Json;
using MAVRO.Economy.Rewards;
using MAVRO.Foundation.Numbers;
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

    public event Action<string, int, RewardOrigin>? OnPowerupLevelChanged;
    public event Action? OnUpgradesChanged;

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    public int GetPowerupLevel(string powerupId) => PowerupLevels.GetValueOrDefault(powerupId);

    /// <summary>Never down, and never beyond the highest level. Listeners hear of every try.</summary>
    public void UpgradePowerupLevel(string powerupId, int targetLevel, RewardOrigin origin)
    {
        if (targetLevel <= MaxPowerupUpgradeLevel && GetPowerupLevel(powerupId) < targetLevel) PowerupLevels[powerupId] = targetLevel;
        OnPowerupLevelChanged?.Invoke(powerupId, targetLevel, origin);
        NotifyChanges();
    }

    public bool HasModifierFor(string modifierId) => ActiveModifiers.ContainsKey(modifierId);
    public ExpirableValue<ActiveModifierEntry>? GetModifier(string modifierId) => ActiveModifiers.GetValueOrDefault(modifierId);

    public void SetModifier(ModifierData data, ExpirationType expirationType, long expirationTime)
    {
        ActiveModifiers[data.ID] = ExpirableFactory.From(new ActiveModifierEntry { Id = data.ID, Type = data.ModifierType, SubType = data.ModifierSubType, Value = data.Value }, expirationType, expirationTime);
        NotifyChanges();
        OnUpgradesChanged?.Invoke();
    }

    public void SetPermanentModifier(ModifierData data) => SetModifier(data, ExpirationType.None, 0);
    public void SetTimedModifier(ModifierData data, long expirationTime) => SetModifier(data, ExpirationType.Time, expirationTime);
}
