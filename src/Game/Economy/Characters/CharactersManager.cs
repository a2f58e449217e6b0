using MAVRO.App;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Sources;

namespace MAVRO.Economy.Characters;

/// <summary>Knows the player's characters and outfits.</summary>
public class CharactersManager
{
    public event Action<CharacterOutfitIdentifier>? OnSelectedCharacterChanged { add { } remove { } }
    public event Action<CharacterOutfitIdentifier, RewardOrigin>? OnCharacterAdded { add { } remove { } }

    public CharacterOutfitIdentifier SelectedCharacter => AppManagers.Profiles.Current.Characters.SelectedCharacter;

    public void Initialize() { }
    public bool IsOwned(CharacterOutfitIdentifier identifier) => AppManagers.Profiles.Current.Characters.GetCharacter(identifier.Character)?.HasOutfit(identifier.Outfit) == true;
    public void AddSource(string id, ItemSource source, string relatedData) { }

    /// <summary>Takes back what was lent for a run.</summary>
    public void ConsumeExpirable() { }
}
