/*
 * Puts extra characters into a catalogue that is already loaded, and logs each one. The instance
 * method extends a known character in place, while the static one swaps the whole entry and then
 * clears the resolved references.
 */
using MAVRO.Backend.GameData;
using MAVRO.Base.Logging;

namespace MAVRO.Economy.Characters;

/// <summary>Characters that the game data doesn't know yet, for those who make them.</summary>
public sealed partial class CharacterDataCollection
{
    private const string AddedUpgrade = " [Add new content] Added new upgrade to Character ", AddedCharacter = " [Add new content] Added new Character ";

    /// <summary>Known characters get the outfits on top of their own.</summary>
    public void AddCharacters(IEnumerable<CharacterData> characters)
    {
        foreach (var character in characters)
        {
            if (GetCharacter(character.ID) is { } known)
            {
                // The new outfits go to the end, so the first one, which is the default, stays the
                // same. The known object itself is kept, and whoever holds it sees the longer
                // list.
                if (character.Outfits.Length > 0) known.Outfits = [.. known.Outfits, .. character.Outfits];
                EngineLog.Info(AddedUpgrade + character.ID);
            }
            else
            {
                Characters[character.ID] = character;
                EngineLog.Info(AddedCharacter + character.ID);
            }
        }
    }

    /// <summary>Known characters are replaced.</summary>
    public static void AddCharacters(IEnumerable<CharacterData> characters, CharacterDataCollection target)
    {
        foreach (var character in characters)
        {
            EngineLog.Info((target.Characters.ContainsKey(character.ID) ? AddedUpgrade : AddedCharacter) + character.ID);
            target.Characters[character.ID] = character;
        }
        // Entries may now be other objects than before, so references already resolved to the old
        // ones must be dropped.
        KeyReference<CharacterData>.ClearReferences();
    }
}
