/*
 * Holds the characters of the game data by id, and the ids of those that are given in special
 * ways. CharactersManager looks characters up here and turns the special ids into sources.
 * RegisterReferences makes the map known to the typed key references, through which
 * TokenCharacters turns its ids into character data.
 */
using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;

namespace MAVRO.Economy.Characters;

/// <summary>Every character there is.</summary>
public sealed partial class CharacterDataCollection : IReferencedSection
{
    [SerializedAs("defaultCharacters")] public DefaultCharactersData DefaultCharacters = new();
    [SerializedAs("characters")] public Dictionary<string, CharacterData> Characters = [];

    public IReadOnlyDictionary<string, CharacterData> GetCharacters() => Characters;
    /// <summary>
    /// Gives null for an empty or unknown id. Upper and lower case matter here, unlike in the
    /// lookup of outfits.
    /// </summary>
    public CharacterData? GetCharacter(string? id) => string.IsNullOrEmpty(id) ? null : Characters.GetValueOrDefault(id);
    public OutfitData? GetOutfit(string? characterId, string? outfitId) => GetCharacter(characterId)?.GetOutfit(outfitId);
    /// <summary>
    /// The function reads the field when it is called, so it also finds a map that was assigned
    /// later.
    /// </summary>
    public void RegisterReferences() => TypedKeyReferences.CreateEntry<CharacterData>().Register(() => Characters);
}

/// <summary>Characters that are given in special ways.</summary>
public sealed class DefaultCharactersData
{
    [SerializedAs("startingCharacters"), TypedKeyReference(typeof(CharacterData))] public string[] StartingCharacterIDs = [];
    [SerializedAs("facebookLoginCharacter"), TypedKeyReference(typeof(CharacterData))] public string? FacebookLoginCharacterID;
    [SerializedAs("firstIAPCharacter"), TypedKeyReference(typeof(CharacterData))] public string? FirstIAPCharacterID;
    [SerializedAs("tokenCharacters"), TypedKeyReference(typeof(CharacterData)), Required, ArrayMinItems(1)] public string[] TokenCharacterIds = [];

    /// <summary>
    /// Names this object's array for KeyReference. It is new for each object, so two sets of game
    /// data don't share a key.
    /// </summary>
    private readonly string _tokenCharactersKey = Guid.NewGuid().ToString();

    /// <summary>With nothing in the place of one that doesn't exist.</summary>
    public IReadOnlyList<CharacterData?> TokenCharacters => KeyReference<CharacterData>.GetArray(_tokenCharactersKey, TokenCharacterIds) ?? [];
}
