using MAVRO.Economy.Schedule;

namespace MAVRO.LiveEvents.CharacterHunt;

/// <summary>Runs the character hunt.</summary>
public class CharacterHuntManager
{
    public void Initialize() { }

    /// <summary>When the hunt that runs now began and ends.</summary>
    public TimeSlotStatus GetCharacterHuntTimeStatus() => TimeSlotStatus.NotHappening;
}
