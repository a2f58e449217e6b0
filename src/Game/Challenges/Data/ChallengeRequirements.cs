using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Economy.Conditions;
using MAVRO.Economy.Wallet;
using static MAVRO.Economy.Conditions.RequirementsHelper;

namespace MAVRO.Challenges.Data;

/// <summary>Who may play a challenge, with what, and which runs count.</summary>
public sealed class ChallengeRequirements
{
    [SerializedAs("access"), IgnoreIfDefault] public RequirementsCollection? Access;
    [SerializedAs("participation"), IgnoreIfDefault] public RequirementsCollection? Participation;
    [SerializedAs("progress"), IgnoreIfDefault] public RequirementsCollection? Progress;

    /// <summary>Characters and boards that have to rest, by their ids.</summary>
    [SerializedAs("cooldownItems"), IgnoreIfDefault] public Dictionary<string, CooldownItem>? CooldownItems;
    [SerializedAs("lastCooldownCostReset")] public DateTime LastCooldownCostReset;

    private static DateTime Now => AppCore.Time.ClientLocalTime;

    /// <summary>0 where any will do.</summary>
    public int GetRequiredMultiplier() => ToInt(Access?.GetByType(RequirementType.BaseMultiplier)?.Value);

    /// <summary>None where any will do.</summary>
    /// <param name="kind"><see cref="RequirementType.SelectedCharacter"/> or <see cref="RequirementType.SelectedHoverboard"/>, as with all that follow.</param>
    public string[]? GetRequiredItems(RequirementType kind) => GetCondition(kind)?.Target;
    public string[]? GetRequiredCharacters() => GetRequiredItems(RequirementType.SelectedCharacter);
    public string[]? GetRequiredHoverboards() => GetRequiredItems(RequirementType.SelectedHoverboard);
    public bool HasRequiredCharacters() => GetRequiredCharacters() is { Length: > 0 };
    public bool HasRequiredHoverboards() => GetRequiredHoverboards() is { Length: > 0 };
    public bool HasRequiredItems() => HasRequiredCharacters() || HasRequiredHoverboards();
    public bool IsItemRequired(RequirementType kind, string id) => GetCondition(kind)?.Contains(id) == true;

    /// <summary>What is said of each item by itself.</summary>
    public List<ChallengeRequirementMetaItem> GetMetaItems(RequirementType kind) => GetCondition(kind)?.GetMetaItems() ?? [];
    public bool IsTryable(RequirementType kind, string id) => GetCondition(kind)?.IsTryable(id) == true;

    /// <summary>Seconds. -1 where no such item is asked for.</summary>
    public int GetItemCooldownTime(RequirementType kind, string id) => GetCondition(kind)?.GetItemCooldown(id) ?? -1;

    public bool IsInCooldown(string id, DateTime now) => GetCooldownItem(id, now) != null;

    /// <summary>None once it has rested.</summary>
    public CooldownItem? GetCooldownItem(string id, DateTime now) => CooldownItems?.GetValueOrDefault(id) is { } item && item.IsActive(now) ? item : null;
    public DateTime GetCoolDownEndTime(string id, DateTime now) => GetCooldownItem(id, now)?.End ?? DateTime.MinValue;

    /// <summary>What it costs to go on with it at once. Each time on one day costs more, and less the sooner it has rested anyway. None: it can't be paid for.</summary>
    /// <param name="alternative">The other way to pay, mostly an advert.</param>
    public Currency? GetItemSkipCost(RequirementType kind, string id, DateTime now, bool alternative)
    {
        if (GetCondition(kind) is not { } condition) return null;
        var price = alternative ? condition.GetItemAlternativeSkipCost(id) : GetKeys(condition.GetMetaItem(id), now);
        if (price == null || price.IsAdCost || GameDataManager.Instance.Challenges?.Common.SkipCooldownConfiguration is not { } conversion) return price;
        var seconds = Math.Max(0, (GetCoolDownEndTime(id, Now) - Now).TotalSeconds);
        return new() { CurrencyType = price.CurrencyType, Value = conversion.Convert(price.Value, (float)seconds) };
    }

    /// <summary>It rests from now on.</summary>
    public void SetCooldownItem(RequirementType kind, string id, DateTime start)
    {
        var seconds = GetItemCooldownTime(kind, id);
        if (seconds < 0) return;
        CooldownItems ??= [];
        if (CooldownItems.TryGetValue(id, out var known)) known.LastUsedDateTime = start;
        else CooldownItems[id] = new() { LastUsedDateTime = start, CooldownTime = seconds };
    }

    /// <summary>It was paid for: it can go on, and the next time costs more.</summary>
    /// <returns>Something changed.</returns>
    public bool ResetCooldownItem(RequirementType kind, string id)
    {
        if (CooldownItems?.GetValueOrDefault(id) is not { } item) return false;
        var prices = GetCondition(kind)?.GetItemSkipCost(id)?.Count ?? 0;
        item.LastUsedDateTime = DateTime.MinValue;
        item.CurrentSkipCooldownCostIndex = Math.Clamp(item.CurrentSkipCooldownCostIndex + 1, 0, Math.Max(0, prices - 1));
        return true;
    }

    public bool SetCooldownCostIndex(string id, int index)
    {
        if (CooldownItems?.GetValueOrDefault(id) is not { } item) return false;
        item.CurrentSkipCooldownCostIndex = index;
        return true;
    }

    private RequirementSelectedItem? GetCondition(RequirementType kind) =>
        kind == RequirementType.SelectedCharacter ? Participation?.Get<RequirementSelectedCharacter>() : Participation?.Get<RequirementSelectedHoverboard>();

    private Currency? GetKeys(ChallengeRequirementMetaItem? item, DateTime now)
    {
        if (item is not { SkipCostKeys: { Count: > 0 } prices }) return null;
        var isNewDay = LastCooldownCostReset.Date < now.Date;
        if (isNewDay)
        {
            LastCooldownCostReset = now;
            foreach (var known in CooldownItems?.Values.AsEnumerable() ?? []) known.CurrentSkipCooldownCostIndex = 0;
        }
        var resting = GetCooldownItem(item.ID, now);
        if (resting == null && !isNewDay) return null;
        return new() { CurrencyType = CurrencyType.Keys, Value = prices[Math.Min(resting?.CurrentSkipCooldownCostIndex ?? 0, prices.Count - 1)] };
    }
}

public sealed class CooldownItem
{
    [SerializedAs("lastUsedDatetime")] public DateTime LastUsedDateTime;

    /// <summary>How long it rests after a run, in seconds.</summary>
    [SerializedAs("cooldownTime")] public int CooldownTime;

    /// <summary>Each skip on one day costs more.</summary>
    [SerializedAs("currentSkipCooldownCostIndex")] public int CurrentSkipCooldownCostIndex;
    [SerializedAs("nextSkipCooldownCost")] public int NextSkipCooldownCost;

    public DateTime End => LastUsedDateTime.AddSeconds(CooldownTime);
    public bool IsActive(DateTime now) => End > now;
}
