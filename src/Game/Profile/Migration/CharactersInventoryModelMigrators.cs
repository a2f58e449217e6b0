/*
 * Turns two older forms of the character inventory into the present one, where characters and
 * outfits can carry an expiration. Both migrators use Lift, which makes the characters permanent.
 * They differ in how the characters are stored and in whether a last selected outfit is known.
 */
using MAVRO.Economy.Characters;
using MAVRO.Profile.Expiring;

namespace MAVRO.Profile.Migration;

/// <summary>The first form was a list of characters that all belonged to the player. Now some may be lent.</summary>
public sealed class CharactersInventoryModelMigratorV1 : ModelMigrator<CharactersInventoryModelV1, CharactersInventoryModel>
{
    protected override CharactersInventoryModel MigrateInner(CharactersInventoryModelV1 older)
    {
        var characters = new CharactersInventoryModel { SelectedCharacter = older.SelectedCharacter };
        // Characters that are null or have no id are skipped, and of two with the same id the
        // first stays. No last outfit is handed on from this form.
        foreach (var character in older.OwnedCharacters ?? [])
            if (character?.ID is { } id) characters.OwnedCharacters.TryAdd(id, Lift(character, lastOutfit: null));
        return characters;
    }

    internal static ExpirableValue<OwnedCharacterState> Lift(OwnedCharacterStateV1 character, string? lastOutfit) => ExpirableFactory.Permanent(new OwnedCharacterState
    {
        ID = character.ID,
        OwnedOutfits = ExpirableMigratorUtils.ToGenericExpirableList(character.OwnedOutfits),
        LastSelectedOutfit = lastOutfit
    });
}

public sealed class CharactersInventoryModelMigratorV2 : ModelMigrator<CharactersInventoryModelV2, CharactersInventoryModel>
{
    protected override CharactersInventoryModel MigrateInner(CharactersInventoryModelV2 older) => new()
    {
        SelectedCharacter = older.SelectedCharacter,
        OwnedCharacters = (older.OwnedCharacters ?? [])
            .Where(entry => entry.Value != null)
            .ToDictionary(entry => entry.Key, entry => CharactersInventoryModelMigratorV1.Lift(entry.Value, entry.Value.LastSelectedOutfit))
    };
}
