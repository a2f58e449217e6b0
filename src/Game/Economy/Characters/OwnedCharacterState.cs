/*
 * Keeps the outfits that a player has for one character, each with its own expiry, and joins two
 * such records. HasOutfit and RemoveOutfit clear out blank entries before they look. Merge goes
 * through HasOutfit, so it can shorten the list as well as extend it.
 */
using MAVRO.Base.Json;
using MAVRO.Profile.Expiring;

namespace MAVRO.Economy.Characters;

/// <summary>A character that the player has.</summary>
public sealed class OwnedCharacterState
{
    [SerializedAs("id")] public string? ID;
    [SerializedAs("ownedOutfits")] public List<ExpirableValue<string>> OwnedOutfits = [];
    [SerializedAs("lastOutfit")] public string? LastSelectedOutfit;

    /// <summary>
    /// A null outfit is stored as "" and lasts only until the next HasOutfit or RemoveOutfit.
    /// Duplicates aren't checked, so adding an outfit twice leaves two entries.
    /// </summary>
    public void AddOutfit(string? outfit, ExpirationType expirationType, long expirationValue) => OwnedOutfits.Add(ExpirableFactory.From(outfit ?? "", expirationType, expirationValue));

    /// <summary>Entries without an outfit are dropped on the way.</summary>
    public bool HasOutfit(string? outfit)
    {
        // This makes a question also a write, so it mustn't be asked while looping over
        // OwnedOutfits. Asking for null or "" gives false, as no such entry is left.
        OwnedOutfits.RemoveAll(entry => string.IsNullOrEmpty(entry.Value));
        return OwnedOutfits.Exists(entry => entry.Value == outfit);
    }

    public void RemoveOutfit(string outfit)
    {
        OwnedOutfits.RemoveAll(entry => string.IsNullOrEmpty(entry.Value));
        // Takes out one entry, the last that matches: from A, B, A, removing A leaves A, B, and
        // HasOutfit still finds A.
        if (OwnedOutfits.FindLastIndex(entry => entry.Value == outfit) is >= 0 and var index) OwnedOutfits.RemoveAt(index);
    }

    /// <summary>What either side has for good stays for good.</summary>
    public void Merge(OwnedCharacterState otherCharacter)
    {
        foreach (var theirs in otherCharacter.OwnedOutfits ?? [])
        {
            // An outfit on both sides keeps our entry, even if theirs runs longer. Only one of
            // theirs without expiry takes the place of our first match, which exists because
            // HasOutfit has just found it.
            if (!HasOutfit(theirs.Value)) OwnedOutfits.Add(theirs);
            else if (theirs.ExpirationType == ExpirationType.None) OwnedOutfits[OwnedOutfits.FindIndex(ours => ours.Value == theirs.Value)] = theirs;
        }
    }
}
