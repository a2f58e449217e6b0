namespace MAVRO.LiveEvents.WordHunt;

/// <summary>Runs the word hunt.</summary>
public class WordHuntManager
{
    /// <summary>A letter was found.</summary>
    public event Action? OnWordHuntProgress;

    /// <summary>All letters of a word were found.</summary>
    public event Action? OnWordHuntCompleted { add { } remove { } }

    public WordHuntInstanceData WordHuntInstance { get; } = new();

    public void Initialize() { }

    /// <summary>Counts the words since the first one.</summary>
    public int GetCurrentWordIndex() => 0;

    protected void NotifyProgress() => OnWordHuntProgress.Raise();
}
