/*
 * Holds two older shapes of the saved characters, both under the identifier of
 * CharactersInventoryModel. They share OwnedCharacterStateV1, where an outfit is a plain string
 * and so has no expiry.
 */
using MAVRO.Base.Json;
using MAVRO.Profile;

namespace MAVRO.Economy.Characters;

// How characters were stored before. Only read.

public sealed class CharactersInventoryModelV1 : ModelBase
{
    [SerializedAs("selected")] public CharacterOutfitIdentifier SelectedCharacter;
    [SerializedAs("owned")] public OwnedCharacterStateV1[]? OwnedCharacters;

    public override string Identifier => CharactersInventoryModel.StaticIdentifier;
    public override string FileName => "";
}

public sealed class CharactersInventoryModelV2 : ModelBase
{
    [SerializedAs("selected")] public CharacterOutfitIdentifier SelectedCharacter;
    /// <summary>
    /// Keyed by a string where V1 has an array. The serialized name is "owned" in both, so the name
    /// alone doesn't tell the shapes apart.
    /// </summary>
    [SerializedAs("owned")] public Dictionary<string, OwnedCharacterStateV1>? OwnedCharacters;

    public override string Identifier => CharactersInventoryModel.StaticIdentifier;
    public override string FileName => "";
}

public sealed class OwnedCharacterStateV1
{
    [SerializedAs("id")] public string? ID;
    [SerializedAs("ownedOutfits")] public List<string>? OwnedOutfits = [];
    [SerializedAs("lastOutfit")] public string? LastSelectedOutfit;
}
