using MAVRO.Economy.Schedule;

namespace MAVRO.LiveEvents.CharacterHunt;

/// <summary>Runs the character hunt.</summary>
public class CharacterHuntManager
{
    /// <summary>A letter was found.</summary>
    public event Action? OnCharacterHuntProgress;

    public CharacterHuntInstanceData CharacterHuntInstance { get; } = new();

    public void Initialize() { }

    /// <summary>When the hunt that runs now began and ends.</summary>
    public TimeSlotStatus GetCharacterHuntTimeStatus() => TimeSlotStatus.NotHappening;

    protected void NotifyProgress() => OnCharacterHuntProgress.Raise();
}
