using MAVRO.Runner.Stumble;

namespace MAVRO.Missions.Tutorial;

/// <summary>What the track of the first run reports. Sections name them.</summary>
public enum TutorialStep { Started = -1, AllowHoverboard, FinalNudge, Completed }

/// <summary>Leads through the first run. Absent where there is none to lead.</summary>
public interface TutorialSystem
{
    ListenerList<Action> TutorialCompleted { get; }

    /// <summary>After a mistake the character goes back to where it was safe.</summary>
    ListenerList<Action> PlayerRewindTriggered { get; }

    /// <summary>The first run is still to be finished: the speed doesn't rise, and nobody dies of a mistake.</summary>
    bool IsRunTutorialActive { get; }

    /// <summary>The hints of the tutorial belong over the views of the run.</summary>
    bool ShowTutorialUI { get; }
    bool HoverboardAllowed { get; }

    /// <summary>The player is just being shown how to get on a board. It costs nothing then.</summary>
    bool IsShowingHoverboardTutorialUI { get; set; }
    bool ShouldShowFinalHoverboardNudge { get; }

    void PlayerReachedCheckpoint(SceneObject checkpoint);

    /// <summary>What the fake death that follows shows.</summary>
    void SetDeathCause(DeathCause cause);

    void RewindToLastCheckpoint();

    /// <summary>Once a frame while the character is taken back.</summary>
    void UpdateRewind();
    void StepCompleted(TutorialStep step);
}
