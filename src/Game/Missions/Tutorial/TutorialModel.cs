/*
 * Keeps the saved progress of the first run: whether and when it was finished, whether boards are
 * allowed and whether the last nudge was shown. The fields are open, but only the methods call
 * NotifyChanges. They do so once and after writing, so that a listener finds the new state
 * complete.
 */
using MAVRO.App.Core;
using MAVRO.Base.Json;
using MAVRO.Profile;

namespace MAVRO.Missions.Tutorial;

/// <summary>How far the player has come through the first run.</summary>
public sealed class TutorialModel : ModelBase
{
    public const string StaticIdentifier = "tutorial", FilePath = "tutorial.json";

    [SerializedAs("runTutorialCompleted")] public bool RunTutorialCompleted;
    [SerializedAs("tutorialCompletionTime")] public DateTime TutorialCompletionTime;
    [SerializedAs("hoverboardAllowed")] public bool HoverboardAllowed;
    [SerializedAs("finalHoverboardNudgeShown")] public bool FinalHoverboardNudgeShown;

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    /// <summary>Now, as long as it isn't done.</summary>
    public DateTime GetTutorialCompletionTime() => RunTutorialCompleted ? TutorialCompletionTime : AppCore.Time.ClientTime;

    public void SetHoverboardAllowed(bool value)
    {
        HoverboardAllowed = value;
        NotifyChanges();
    }

    public void SetFinalHoverboardNudgeShown(bool value)
    {
        FinalHoverboardNudgeShown = value;
        NotifyChanges();
    }

    public void MarkTutorialAsCompleted(DateTime time)
    {
        (TutorialCompletionTime, RunTutorialCompleted) = (time, true);
        NotifyChanges();
    }

    /// <summary>For those who have played before.</summary>
    public void SkipTutorialOverride(DateTime time) => SetAll(time, true);
    /// <summary>
    /// The time is stored, yet GetTutorialCompletionTime passes over it until the run is completed.
    /// </summary>
    public void PlayTutorialOverride(DateTime time) => SetAll(time, false);

    /// <summary>
    /// One value fills all three flags: skipping also allows boards and counts the nudge as shown,
    /// while playing again takes both back.
    /// </summary>
    private void SetAll(DateTime time, bool value)
    {
        TutorialCompletionTime = time;
        RunTutorialCompleted = value;
        HoverboardAllowed = value;
        FinalHoverboardNudgeShown = value;
        NotifyChanges();
    }
}
