using MAVRO.Core.Json;

namespace MAVRO.Economy.Characters;

/// <summary>Every character there is.</summary>
public sealed class CharacterDataCollection
{
    [SerializedAs("defaultCharacters")] public DefaultCharactersData? DefaultCharacters;
    [SerializedAs("characters")] public Dictionary<string, CharacterData> Characters = [];

    public CharacterData? GetCharacter(string? id) => string.IsNullOrEmpty(id) ? null : Characters.GetValueOrDefault(id);
}

/// <summary>Characters that are given in special ways.</summary>
public sealed class DefaultCharactersData
{
    [SerializedAs("startingCharacters")] public string[] StartingCharacterIDs = [];
    [SerializedAs("facebookLoginCharacter")] public string? FacebookLoginCharacterID;
    [SerializedAs("firstIAPCharacter")] public string? FirstIAPCharacterID;
    [SerializedAs("tokenCharacters")] public string[] TokenCharacterIds = [];
}

public sealed class CharacterData
{
    [JsonKey, SerializedAs("id")] public string ID = "";

    /// <summary>The first one is what the character comes in.</summary>
    [SerializedAs("outfits")] public OutfitData[] Outfits = [];

    /// <summary>Higher ones stand first in lists.</summary>
    [SerializedAs("priority")] public int Priority;

    public OutfitData? GetOutfit(string? id) => string.IsNullOrEmpty(id) ? null : Array.Find(Outfits, outfit => outfit.ID.Equals(id, StringComparison.OrdinalIgnoreCase));
    public string? GetDefaultOutfitId() => Outfits.FirstOrDefault()?.ID;
}

public sealed class OutfitData
{
    [SerializedAs("id")] public string ID = "";

    /// <summary>"character.outfit".</summary>
    [SerializedAs("referenceId")] public string? ReferenceId;
    [SerializedAs("unlockProduct")] public string? UnlockProduct;
    [SerializedAs("iconForeground")] public string? IconForegroundColor;
    [SerializedAs("iconBackground")] public string? IconBackgroundColor;
}
