using MAVRO.Runner.Stumble;

namespace MAVRO.Missions.Tutorial;

/// <summary>Leads through the first run. Absent where there is none to lead.</summary>
public interface TutorialSystem
{
    /// <summary>After a mistake the character goes back to where it was safe.</summary>
    event Action? PlayerRewindTriggered;

    event Action? TutorialCompleted;

    /// <summary>The first run is still to be finished: the speed doesn't rise, and nobody dies of a mistake.</summary>
    bool IsRunTutorialActive { get; }

    /// <summary>What the fake death that follows shows.</summary>
    void SetDeathCause(DeathCause cause);

    void RewindToLastCheckpoint();

    /// <summary>The hints of the tutorial belong over the views of the run.</summary>
    bool ShowTutorialUI { get; }

    /// <summary>Once a frame while the character is taken back.</summary>
    void UpdateRewind();
}
