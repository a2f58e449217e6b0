using MAVRO.Core.Json;
using MAVRO.Profile.Expiring;

namespace MAVRO.Economy.Characters;

/// <summary>A character that the player has.</summary>
public sealed class OwnedCharacterState
{
    [SerializedAs("id")] public string? ID;
    [SerializedAs("ownedOutfits")] public List<ExpirableValue<string>> OwnedOutfits = [];
    [SerializedAs("lastOutfit")] public string? LastSelectedOutfit;

    public void AddOutfit(string? outfit, ExpirationType expirationType, long expirationValue) => OwnedOutfits.Add(ExpirableFactory.From(outfit ?? "", expirationType, expirationValue));

    /// <summary>Entries without an outfit are dropped on the way.</summary>
    public bool HasOutfit(string? outfit)
    {
        OwnedOutfits.RemoveAll(entry => string.IsNullOrEmpty(entry.Value));
        return OwnedOutfits.Exists(entry => entry.Value == outfit);
    }

    public void Merge(OwnedCharacterState otherCharacter)
    {
        foreach (var entry in otherCharacter.OwnedOutfits ?? [])
            if (!HasOutfit(entry.Value)) OwnedOutfits.Add(entry);
    }
}
