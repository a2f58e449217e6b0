namespace MAVRO.LiveEvents.WordHunt;

/// <summary>Runs the word hunt.</summary>
public class WordHuntManager
{
    private readonly ListenerList<Action> _progress = new();

    /// <summary>A letter was found.</summary>
    public event Action? OnWordHuntProgress { add => _progress.Add(value); remove => _progress.Remove(value); }

    /// <summary>All letters of a word were found.</summary>
    public event Action? OnWordHuntCompleted { add { } remove { } }

    public WordHuntInstanceData WordHuntInstance { get; } = new();

    public void Initialize() { }

    /// <summary>Counts the words since the first one.</summary>
    public int GetCurrentWordIndex() => 0;

    protected void NotifyProgress() => _progress.Raise();
}
