using MAVRO.Run.Milestones;

namespace MAVRO.Challenges.TopRun;

/// <summary>Runs the weekly tournament.</summary>
public class TopRunManager
{
    public void Initialize() { }

    /// <summary>The rivals who are still ahead.</summary>
    public void GetRunMilestone(List<Milestone> milestones, int currentScore) { }
}
