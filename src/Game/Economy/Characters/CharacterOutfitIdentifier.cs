/*
 * Names a character together with an outfit, as a small value that can be compared, hashed and
 * written as text. An outfit that is null, empty or "default" means the default one, and equality
 * and hash code both follow this rule.
 */
using MAVRO.Base.Json;
using MAVRO.Economy.Items;

namespace MAVRO.Economy.Characters;

/// <summary>A character in one of its outfits. Written "character.outfit".</summary>
public struct CharacterOutfitIdentifier(string? character, string? outfit = "") : IItemSkinIdentifier, IEquatable<CharacterOutfitIdentifier>
{
    public const string DefaultCharacterOutfit = "default";

    [SerializedAs("character")] public string? Character = character;
    [SerializedAs("outfit")] public string? Outfit = outfit;

    /// <summary>
    /// Has null for both character and outfit, so IsDefault is true for it as well.
    /// </summary>
    public static CharacterOutfitIdentifier None => default;

    public readonly string? ItemId => Character;
    public readonly string? SkinId => Outfit;
    public readonly bool IsDefault => string.IsNullOrEmpty(Outfit) || Outfit == DefaultCharacterOutfit;

    public static CharacterOutfitIdentifier DefaultFromCharacter(string character) => new(character, DefaultCharacterOutfit);

    public static CharacterOutfitIdentifier FromID(string id)
    {
        // Only the first dot splits: "pellor.red" gives "pellor" and "red", "a.b.c" gives "a" and
        // "b.c". Without a dot the whole text is the character, in its default outfit.
        var dot = id.IndexOf('.');
        return dot < 0 ? DefaultFromCharacter(id) : new(id[..dot], id[(dot + 1)..]);
    }

    /// <summary>All ways to name the default outfit are equal.</summary>
    public readonly bool Equals(CharacterOutfitIdentifier other) => Character == other.Character && (Outfit == other.Outfit || IsDefault && other.IsDefault);
    public override readonly bool Equals(object? other) => other is CharacterOutfitIdentifier identifier && Equals(identifier);
    /// <summary>
    /// Equal values must have equal hash codes, so every name of the default outfit is hashed as
    /// the same text.
    /// </summary>
    public override readonly int GetHashCode() => HashCode.Combine(Character, IsDefault ? "" : Outfit);
    /// <summary>
    /// Equal identifiers can give different texts: "pellor" with an empty outfit, "pellor.default"
    /// with the named one.
    /// </summary>
    public override readonly string ToString() => string.IsNullOrEmpty(Outfit) ? Character ?? "" : $"{Character}.{Outfit}";
}
