namespace MAVRO.LiveEvents.CharacterHunt;

/// <summary>Runs the character hunt.</summary>
public class CharacterHuntManager
{
    public void Initialize() { }
}
