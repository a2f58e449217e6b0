namespace MAVRO.LiveEvents.WordHunt;

/// <summary>Runs the word hunt.</summary>
public class WordHuntManager
{
    public void Initialize() { }

    /// <summary>Counts the words since the first one.</summary>
    public int GetCurrentWordIndex() => 0;
}
