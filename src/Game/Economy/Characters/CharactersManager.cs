namespace MAVRO.Economy.Characters;

/// <summary>Knows the player's characters and outfits.</summary>
public class CharactersManager
{
    public void Initialize() { }
}
