/*
 * Joins a character's game data with what the player has of it and with the shop products of its
 * outfits, and answers from these whether an outfit is owned, free, for tokens or locked.
 * CharactersManager makes the items, sets State and calls Initialize, which fills the product
 * lookup. Before that GetProduct finds nothing, so no outfit counts as free or for tokens.
 */
using MAVRO.Economy.Items;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Sources;

namespace MAVRO.Economy.Characters;

/// <summary>A character as menus show it.</summary>
public sealed class AvailableCharacter : SkinnableItem
{
    /// <summary>
    /// Keys are outfit ids in the exact spelling of the data, whereas Data.GetOutfit ignores case.
    /// </summary>
    private readonly Dictionary<string, ProductData?> _outfitProducts = [];

    public required CharacterData Data { get; set; }

    /// <summary>What the player has of it. None if nothing.</summary>
    public OwnedCharacterState? State { get; set; }

    public override string ID => Data.ID;
    public override ISkinnableItemData ItemData => Data;
    public override int SkinCount => Data.SkinCount;
    public override int Priority => Data.Priority;
    /// <summary>
    /// A state without outfits doesn't count as owned.
    /// </summary>
    public override bool IsOwned => State is { OwnedOutfits.Count: > 0 };
    public CharacterOutfitIdentifier AsIdentifier => CharacterOutfitIdentifier.DefaultFromCharacter(ID);
    public string? LastSelectedOutfit => State?.LastSelectedOutfit;

    public string GetLastSelectedOutfitOrDefault =>
        LastSelectedOutfit is { Length: > 0 } outfit ? outfit : Data.GetDefaultOutfitId() ?? CharacterOutfitIdentifier.DefaultCharacterOutfit;

    public bool HasFreeOutfit => Data.Outfits.Any(outfit => !IsOutfitOwned(outfit.ID) && IsOutfitFree(outfit.ID));
    public bool IsUnlockableByTokens => Data.Outfits.Any(outfit => IsOutfitUnlockableByTokens(outfit.ID));

    public void Initialize(ProductDataCollection? products)
    {
        foreach (var outfit in Data.Outfits) _outfitProducts[outfit.ID] = products?.GetProduct(outfit.UnlockProduct);
    }

    public override string? GetSkinId(int index) => Data.GetOutfit(index)?.ID;
    public override bool IsSkinOwned(string? skinId) => IsOutfitOwned(skinId);
    /// <summary>
    /// No id means the outfit called "default", not the first one in the data.
    /// </summary>
    public override ProductData? GetProduct(string? skinId) => _outfitProducts.GetValueOrDefault(string.IsNullOrEmpty(skinId) ? CharacterOutfitIdentifier.DefaultCharacterOutfit : skinId);

    public bool IsOutfitOwned(string? outfit) => State?.HasOutfit(outfit) == true;
    public bool IsOutfitAvailable(string? outfit) => Data.GetOutfit(outfit) != null;
    public bool IsOutfitFree(string? outfit) => GetProduct(outfit) is { IsFree: true };
    public bool IsOutfitUnlockableByTokens(string? outfit) => GetProduct(outfit) is { Cost.IsToken: true };

    /// <summary>Outfits that cost tokens are had one after the other.</summary>
    public OutfitData? GetNextUnlockableOutfitData() => Data.GetOutfit(State?.OwnedOutfits.Count ?? 0);

    /// <summary>Something else must be had first.</summary>
    public bool IsOutfitLocked(string? outfit)
    {
        if (IsOutfitOwned(outfit)) return false;
        // Without a token price, the first outfit is never locked, and the others are open once
        // the character is owned.
        if (!IsOutfitUnlockableByTokens(outfit)) return outfit != Data.GetDefaultOutfitId() && !IsOwned;
        // The number of owned outfits is the index of the next one: with two owned, index 2 is
        // open and index 3 locked. Nothing is locked if that next one is already owned or the
        // index is past the end.
        return GetNextUnlockableOutfitData() is { } next && next.ID != outfit && !IsOutfitOwned(next.ID);
    }
}
