using MAVRO.Base.Json;
using MAVRO.Economy.Wallet;

namespace MAVRO.Economy.Conditions;

/// <summary>The player runs as or rides one of these. Challenges may say more about each of them.</summary>
public abstract class RequirementSelectedItem(RequirementData data) : RequirementStringArrayInstance(data)
{
    private const string MetaDataItems = "items";

    private readonly JsonDict? _meta = data.Meta;
    private List<ChallengeRequirementMetaItem>? _metaItems;

    /// <summary>New at every call. None where nothing more is said.</summary>
    public List<ChallengeRequirementMetaItem>? GetMetaItems()
    {
        if (_meta?.ContainsKey(MetaDataItems) != true) return null;
        _metaItems = ParseMeta(_meta.GetList(MetaDataItems));
        return _metaItems;
    }

    public ChallengeRequirementMetaItem? GetMetaItem(string? id) => (_metaItems ?? GetMetaItems())?.Find(item => item.ID == id);

    /// <summary>How many seconds it rests after a run.</summary>
    public int GetItemCooldown(string? id) => GetMetaItem(id)?.Cooldown ?? 0;

    /// <summary>Who doesn't own it may borrow it.</summary>
    public bool IsTryable(string? id) => GetMetaItem(id) is { Tryable: true };
    public List<int>? GetItemSkipCost(string? id) => GetMetaItem(id)?.SkipCostKeys;
    public Currency GetItemAlternativeSkipCost(string? id) => GetMetaItem(id)?.AlternativeSkipCost.FirstOrDefault() ?? new();

    /// <summary>-1 if it isn't asked for.</summary>
    public int GetRequiredItemIndex(string? id) => Array.FindIndex(Target, target => target.Equals(id, StringComparison.InvariantCultureIgnoreCase));

    private static List<ChallengeRequirementMetaItem> ParseMeta(JsonList items) => [.. items.Select((_, index) => new ChallengeRequirementMetaItem(index, items.GetDict(index)))];
}

public sealed class RequirementSelectedCharacter(RequirementData data) : RequirementSelectedItem(data) { public override bool Validate() => Compare(Profile.Characters.SelectedCharacter.Character); }
public sealed class RequirementSelectedHoverboard(RequirementData data) : RequirementSelectedItem(data) { public override bool Validate() => Compare(Profile.Boards.SelectedBoard); }

/// <summary>What a challenge says about a character or board that it asks for.</summary>
public sealed class ChallengeRequirementMetaItem(int index, JsonDict item)
{
    /// <summary>Its place among the items of the condition.</summary>
    public int Index { get; } = index;
    public string ID { get; } = item.GetString("id") ?? "";

    /// <summary>0: as many as one likes.</summary>
    public int LimitRuns { get; } = item.GetInt("limitRuns");
    public bool Tryable { get; } = item.GetBool("tryable");

    /// <summary>How many seconds it rests after a run.</summary>
    public int Cooldown { get; } = item.GetInt("cooldown");

    /// <summary>To end the rest, for the first time, the second, and so on.</summary>
    public List<int> SkipCostKeys { get; } = [.. item.GetList("skipCostKeys").Select(cost => JsonNumber.Read(cost, 0))];
    public List<Currency> AlternativeSkipCost { get; } = [.. item.GetList("alternativeSkipCost").OfType<JsonDict>().Select(Currency.Parse).OfType<Currency>()];
}
