/*
 * Stores which characters and outfits the player has, who is selected, and whom to go back to
 * after a loan. Expiry sits on two levels, on the character's entry and on each outfit in it, and
 * an outfit is the player's for good only if neither can expire. Loans are counted down by
 * ConsumeCharacterUsage and taken out by CheckExpired; CleanExpiredTemporaryCharacters runs both
 * in that order. The selection may then name something that is gone, which CharactersManager puts
 * right. Methods that change the stored data call NotifyChanges.
 */
using MAVRO.Base.Json;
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

    public OwnedCharacterState? GetFirstAvailable() => OwnedCharacters.Values.FirstOrDefault()?.Value;
    /// <summary>
    /// The default outfit counts as had as soon as the character has an entry, even if the list of
    /// outfits doesn't name it.
    /// </summary>
    public bool HasOutfit(CharacterOutfitIdentifier identifier) => GetCharacter(identifier.Character) is { } state && (identifier.IsDefault || state.HasOutfit(identifier.Outfit));
    public bool OwnsSelectedOutfit() => HasOutfit(SelectedCharacter);

    /// <summary>Lent, or not there at all.</summary>
    public bool IsTemporaryOwnership(CharacterOutfitIdentifier identifier) =>
        !OwnedCharacters.TryGetValue(identifier.Character ?? "", out var entry) || IsTemporary(entry) || IsOutfitTemporary(entry, identifier.Outfit);

    /// <summary>
    /// Unlike IsTemporaryOwnership, this is false for a character that isn't there, and for the
    /// default outfit it looks at the character's entry alone.
    /// </summary>
    public bool IsSelectedOutfitBorrowed() =>
        OwnedCharacters.TryGetValue(SelectedCharacter.Character ?? "", out var entry)
        && (IsTemporary(entry) || !SelectedCharacter.IsDefault && IsOutfitTemporary(entry, SelectedCharacter.Outfit));

    public int NumberOfOwnedCharacter() => OwnedCharacters.Values.Count(entry => !IsTemporary(entry));

    public int NumberOfOwnedOutfits()
    {
        // Outfits of a lent character are left out even if they are permanent within its entry.
        var owned = OwnedCharacters.Values.Where(entry => !IsTemporary(entry) && entry.Value != null);
        return owned.Sum(entry => entry.Value.OwnedOutfits.Count(outfit => !IsTemporary(outfit)));
    }

    /// <summary>Whoever takes a lent character finds the own one again afterwards.</summary>
    public void SelectCharacterOutfit(CharacterOutfitIdentifier identifier)
    {
        // Must come before the selection is overwritten. Going from one loan to another keeps the
        // first memory: with A owned, then B and C lent, A is still the one to return to.
        if (IsTemporaryOwnership(identifier) && !IsTemporaryOwnership(SelectedCharacter)) LastPermanentSelectedCharacter = SelectedCharacter;
        SelectedCharacter = identifier;
        NotifyChanges();
    }

    /// <summary>The character with this outfit, or the outfit for a character that is there. What was lent and is now given for good stays.</summary>
    public OwnedCharacterState AddCharacter(CharacterOutfitIdentifier identifier, ExpirationType expirationType, long expirationValue)
    {
        // The identifier must name a character, as null can't be a key.
        if (!OwnedCharacters.TryGetValue(identifier.Character!, out var entry))
        {
            entry = ExpirableFactory.From(new OwnedCharacterState { ID = identifier.Character }, expirationType, expirationValue);
            // A new entry carries the expiry itself, so its first outfit has none of its own and
            // goes when the character goes.
            entry.Value.AddOutfit(identifier.Outfit, ExpirationType.None, 0);
            OwnedCharacters[identifier.Character!] = entry;
        }
        else if (!entry.Value.HasOutfit(identifier.Outfit)) entry.Value.AddOutfit(identifier.Outfit, expirationType, expirationValue);
        // A permanent grant lifts the expiry of both the character and this outfit. A temporary
        // one for an outfit that is already there changes no expiry.
        if (expirationType == ExpirationType.None) MakePermanent(entry, identifier.Outfit);
        NotifyChanges();
        return entry.Value;
    }

    /// <summary>Lends a character or an outfit for one run.</summary>
    public OwnedCharacterState TryCharacter(CharacterOutfitIdentifier identifier)
    {
        if (GetCharacter(identifier.Character) is not { } state)
        {
            state = new() { ID = identifier.Character };
            // The single run is counted on the whole character.
            OwnedCharacters[identifier.Character!] = ExpirableFactory.Runs(state, 1);
        }
        else if (!identifier.IsDefault && !state.HasOutfit(identifier.Outfit)) state.AddOutfit(identifier.Outfit, ExpirationType.Runs, 1);
        else if (!identifier.IsDefault)
        {
            // An outfit that is already lent is set to exactly one run, whatever it had left.
            // Permanent ones are passed over, so a try can't turn them into loans.
            foreach (var outfit in state.OwnedOutfits.Where(outfit => outfit.Value == identifier.Outfit && IsTemporary(outfit)))
                (outfit.ExpirationType, outfit.ExpirationValue) = (ExpirationType.Runs, 1);
        }
        NotifyChanges();
        return state;
    }

    /// <summary>A run was played with whoever is selected.</summary>
    public void ConsumeCharacterUsage()
    {
        if (!OwnedCharacters.TryGetValue(SelectedCharacter.Character ?? "", out var entry)) return;
        // The character and the worn outfit count their runs separately, and both can go down by
        // one here. Loans by time are not touched.
        var hasChanged = ConsumeRun(entry);
        foreach (var outfit in entry.Value?.OwnedOutfits ?? [])
            if (outfit.Value == SelectedCharacter.Outfit) hasChanged |= ConsumeRun(outfit);
        if (hasChanged) NotifyChanges();
    }

    public void CheckExpired(long clientUnixTime)
    {
        var removed = 0;
        foreach (var (id, entry) in OwnedCharacters)
        {
            // Outfits are looked at only while the character itself stays. An entry without a
            // value is removed like an expired one. Removing from a dictionary inside its own loop
            // is allowed in current .NET and doesn't break the enumeration.
            if (entry.Value != null && !entry.IsExpired(clientUnixTime)) removed += entry.Value.OwnedOutfits.RemoveAll(outfit => outfit.IsExpired(clientUnixTime));
            else if (OwnedCharacters.Remove(id)) removed++;
        }
        if (removed > 0) NotifyChanges();
    }

    /// <summary>At the end of a run. Does nothing for who has borrowed nothing.</summary>
    public void CleanExpiredTemporaryCharacters(long clientUnixTime)
    {
        // SelectCharacterOutfit fills this field when the selection goes from something permanent
        // to a loan, so an empty one means there is nobody to return to.
        if (LastPermanentSelectedCharacter.Character == null) return;
        // The run is counted first, so that a loan used up by it is already found by the check
        // that follows.
        ConsumeCharacterUsage();
        CheckExpired(clientUnixTime);
    }

    private static bool IsTemporary<T>(ExpirableValue<T> entry) => entry.ExpirationType != ExpirationType.None;

    private static bool IsOutfitTemporary(ExpirableValue<OwnedCharacterState> entry, string? outfit) =>
        entry.Value.OwnedOutfits.Exists(owned => owned.Value == outfit && IsTemporary(owned));

    /// <summary>
    /// Frees the character first, since a permanent outfit in an expiring entry would still be lost
    /// with it.
    /// </summary>
    private static void MakePermanent(ExpirableValue<OwnedCharacterState> entry, string? outfit)
    {
        (entry.ExpirationType, entry.ExpirationValue) = (ExpirationType.None, 0);
        foreach (var owned in entry.Value.OwnedOutfits.Where(owned => owned.Value == outfit))
            (owned.ExpirationType, owned.ExpirationValue) = (ExpirationType.None, 0);
    }

    private static bool ConsumeRun<T>(ExpirableValue<T> entry)
    {
        if (entry.ExpirationType != ExpirationType.Runs) return false;
        entry.ExpirationValue--;
        return true;
    }
}
