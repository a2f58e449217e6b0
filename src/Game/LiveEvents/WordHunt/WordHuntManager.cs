namespace MAVRO.LiveEvents.WordHunt;

/// <summary>Runs the word hunt.</summary>
public class WordHuntManager
{
    public void Initialize() { }
}
