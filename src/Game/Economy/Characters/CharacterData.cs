/*
 * Describes a character and its outfits as the game data gives them, with lookups by index and by
 * id. The order of the outfits carries meaning: the first is the default, and AvailableCharacter
 * unlocks token outfits by index. Lookups give null for what isn't there, and callers rely on that
 * instead of checking first.
 */
using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Items;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;

namespace MAVRO.Economy.Characters;

public sealed class CharacterData : SkinnableItemData, IJsonKey
{
    private const string White = "#FFFFFFFF";

    [JsonKey, SerializedAs("id")] public string ID = "";

    /// <summary>The first one is what the character comes in.</summary>
    [SerializedAs("outfits"), Required, ArrayMinItems(1)] public OutfitData[] Outfits = [];

    /// <summary>Higher ones stand first in lists.</summary>
    [SerializedAs("priority")] public int Priority;

    public string JsonKey => ID;
    public override string ItemId => ID;
    public override RewardType ItemType => RewardType.Character;
    public override int SkinCount => Outfits.Length;

    /// <summary>For trying out a character that has no game data yet.</summary>
    public static CharacterData CreateCharacterDataFromID(string id, IReadOnlyList<string> outfits, int priority)
    {
        // The default outfit has to come first, as GetDefaultOutfitId takes the first one. So
        // "red", "default", "blue" becomes "default", "red", "blue". Take keeps the result no
        // longer than the input, and an empty list gives no outfits.
        var others = outfits.Where(outfit => outfit != CharacterOutfitIdentifier.DefaultCharacterOutfit);
        var ordered = others.Prepend(CharacterOutfitIdentifier.DefaultCharacterOutfit).Take(outfits.Count);
        return new() { ID = id, Priority = priority, Outfits = [.. ordered.Select(outfit => MakeOutfit(id, outfit))] };
    }

    public override ISkinData? GetSkinData(int index) => GetOutfit(index);
    /// <summary>
    /// An index outside the array gives null. GetNextUnlockableOutfitData needs this, as its index
    /// equals the length once everything is owned.
    /// </summary>
    public OutfitData? GetOutfit(int index) => index >= 0 && index < Outfits.Length ? Outfits[index] : null;
    /// <summary>
    /// Ignores case, and takes the first match if an id is there twice.
    /// </summary>
    public OutfitData? GetOutfit(string? id) => string.IsNullOrEmpty(id) ? null : Array.Find(Outfits, outfit => outfit.ID.Equals(id, StringComparison.OrdinalIgnoreCase));
    public string? GetDefaultOutfitId() => Outfits.FirstOrDefault()?.ID;

    /// <summary>
    /// The default outfit is unlocked by the product named after the character itself. For "pellor"
    /// that is "pellor", while its outfit "red" gets the product "pellor_red" and the reference
    /// "pellor.red".
    /// </summary>
    private static OutfitData MakeOutfit(string character, string outfit) => new()
    {
        ID = outfit,
        IconForegroundColor = White,
        IconBackgroundColor = White,
        UnlockProduct = outfit == CharacterOutfitIdentifier.DefaultCharacterOutfit ? character : $"{character}_{outfit}",
        ReferenceId = $"{character}.{outfit}"
    };
}

public sealed class OutfitData : ISkinData
{
    [SerializedAs("id")] public string ID = "";

    /// <summary>Written "character.outfit".</summary>
    [SerializedAs("referenceId")] public string? ReferenceId;
    [SerializedAs("unlockProduct"), TypedKeyReference(typeof(ProductData))] public string? UnlockProduct;
    [SerializedAs("iconForeground")] public string? IconForegroundColor;
    [SerializedAs("iconBackground")] public string? IconBackgroundColor;

    public string SkinId => ID;
    public string? SkinProductId => UnlockProduct;
}
