using MAVRO.Economy.Schedule;

namespace MAVRO.LiveEvents.CharacterHunt;

/// <summary>Runs the character hunt.</summary>
public class CharacterHuntManager
{
    private readonly ListenerList<Action> _progress = new();

    /// <summary>A letter was found.</summary>
    public event Action? OnCharacterHuntProgress { add => _progress.Add(value); remove => _progress.Remove(value); }

    public CharacterHuntInstanceData CharacterHuntInstance { get; } = new();

    public void Initialize() { }

    /// <summary>No event has a hunt.</summary>
    public void ClearEventData() { }

    /// <summary>An event that runs now brings these characters.</summary>
    public void ApplyEventData(CharacterSetSelectionData selection, TimeSlotStatus status, string eventId) { }

    /// <summary>When the hunt that runs now began and ends.</summary>
    public TimeSlotStatus GetCharacterHuntTimeStatus() => TimeSlotStatus.NotHappening;

    protected void NotifyProgress() => _progress.Raise();
}
