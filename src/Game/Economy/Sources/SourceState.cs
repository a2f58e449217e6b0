namespace MAVRO.Economy.Sources;

/// <summary>By which ways one skin of one item can be had.</summary>
public sealed class SourceState
{
    /// <summary>What a menu shows, if there are several. The others have no sign of their own.</summary>
    private static readonly ItemSource[] _byPriority =
    [
        ItemSource.Owned, ItemSource.SeasonHunt, ItemSource.FirstIAP, ItemSource.Tokens, ItemSource.FacebookLogin, ItemSource.Challenge,
        ItemSource.Calendar, ItemSource.LiveEvent_CharacterHunt, ItemSource.Purchase, ItemSource.ChallengePurchase
    ];

    private ItemSource _source;
    private Dictionary<ItemSource, string>? _sourceRelatedData;

    public void AddSource(ItemSource source) => _source |= source;

    public void RemoveSource(ItemSource source)
    {
        _source &= ~source;
        _sourceRelatedData?.Remove(source);
    }

    /// <summary>Any of them, if several are asked for.</summary>
    public bool HasSource(ItemSource source) => (_source & source) != 0;

    /// <summary>All of them, if several are asked for.</summary>
    public bool HasExactSource(ItemSource source) => (_source & source) == source;
    public bool HasAnySource() => _source != ItemSource.None;

    /// <summary>Says which challenge, product or event it is.</summary>
    public void AddRelatedSourceData(ItemSource source, string data) => (_sourceRelatedData ??= [])[source] = data;
    public string GetRelatedSourceData(ItemSource source) => _sourceRelatedData?.GetValueOrDefault(source) ?? "";

    public ItemSource GetPrioritizedSource() => Array.Find(_byPriority, HasSource);

    public bool CheckSourceAndReturn(ItemSource source, out ItemSource result)
    {
        var has = HasExactSource(source);
        result = has ? source : ItemSource.None;
        return has;
    }
}
