using MAVRO.Core.Json;
using MAVRO.Profile;
using MAVRO.Profile.Expiring;

namespace MAVRO.Economy.Characters;

/// <summary>The player's characters and their outfits, for good or for a try.</summary>
public sealed class CharactersInventoryModel : ModelBase
{
    public const string StaticIdentifier = "characters", FilePath = "characters_inventory.json";

    [SerializedAs("selected")] public CharacterOutfitIdentifier SelectedCharacter;

    /// <summary>Whom to return to when a try ends.</summary>
    [SerializedAs("lastPermanentSelectedCharacter")] public CharacterOutfitIdentifier LastPermanentSelectedCharacter;
    [SerializedAs("owned")] public Dictionary<string, ExpirableValue<OwnedCharacterState>> OwnedCharacters = [];

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    public OwnedCharacterState? GetCharacter(string? id) => !string.IsNullOrEmpty(id) && OwnedCharacters.TryGetValue(id, out var entry) ? entry.Value : null;

    /// <summary>The character with this outfit, or the outfit for a character that is there.</summary>
    public OwnedCharacterState AddCharacter(CharacterOutfitIdentifier identifier, ExpirationType expirationType, long expirationValue)
    {
        var state = GetCharacter(identifier.Character);
        if (state == null)
        {
            state = new() { ID = identifier.Character };
            state.AddOutfit(identifier.Outfit, ExpirationType.None, 0);
            OwnedCharacters[identifier.Character!] = ExpirableFactory.From(state, expirationType, expirationValue);
        }
        else if (!state.HasOutfit(identifier.Outfit)) state.AddOutfit(identifier.Outfit, expirationType, expirationValue);
        NotifyChanges();
        return state;
    }
}
