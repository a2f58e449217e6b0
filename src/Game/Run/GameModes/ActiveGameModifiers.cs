using MAVRO.Economy.Upgrades;
using MAVRO.Profile.Expiring;

namespace MAVRO.Run.GameModes;

/// <summary>What one coin, key or token is worth to a player with upgrades.</summary>
public sealed class ActiveGameModifiers
{
    private readonly Dictionary<ModifierSubType, GameModifier> _activeModifiers = [];

    public void FillWith(IReadOnlyDictionary<string, ExpirableValue<ActiveModifierEntry>> modifiers)
    {
        _activeModifiers.Clear();
        foreach (var modifier in modifiers.Values) AddModifier(modifier.Value);
    }

    public void AddModifier(ActiveModifierEntry entry)
    {
        if (!_activeModifiers.TryGetValue(entry.SubType, out var modifier)) _activeModifiers[entry.SubType] = modifier = new();
        modifier.AddFrom(entry);
    }

    public int GetModifiedValue(ModifierSubType subType, int input) => _activeModifiers.TryGetValue(subType, out var modifier) ? modifier.GetModifiedValue(input) : input;
}

/// <summary>All upgrades of one kind together. Where there are only additions, they stand in the place of the amount.</summary>
public sealed class GameModifier
{
    private float _runAddition, _runMultiplication;

    public void AddFrom(ActiveModifierEntry entry)
    {
        if (entry.Type == ModifierType.RunAdder) _runAddition += entry.Value;
        else if (entry.Type == ModifierType.RunMultiplier) _runMultiplication += entry.Value;
    }

    public int GetModifiedValue(int input) => (int)(_runAddition + _runMultiplication * input);
}
