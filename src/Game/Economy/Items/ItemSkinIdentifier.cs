namespace MAVRO.Economy.Items;

/// <summary>An item of whatever kind, perhaps with a skin. Written "item.skin".</summary>
public sealed record ItemSkinIdentifier(string ItemId, string? SkinId) : IItemSkinIdentifier
{
    public const char Separator = '.';

    /// <summary>Without a dot no skin is meant, not even the default one.</summary>
    public static ItemSkinIdentifier FromId(string id)
    {
        var dot = id.IndexOf(Separator);
        return dot < 0 ? new(id, null) : new(id[..dot], id[(dot + 1)..]);
    }
}

/// <summary>An item with what its source is about.</summary>
public readonly record struct IdentifierRelatedData<T>(T Identifier, string RelatedData) where T : IItemSkinIdentifier
{
    public bool HasIdentifer(T identifier) =>
        string.Equals(Identifier.ItemId, identifier.ItemId, StringComparison.InvariantCultureIgnoreCase)
        && string.Equals(Identifier.SkinId, identifier.SkinId, StringComparison.InvariantCultureIgnoreCase);
}
