using MAVRO.App;
using MAVRO.UI.Feedback;

namespace MAVRO.Run.Scoring;

/// <summary>A higher multiplier flies to its place in the top bar. Where there is no bar, the next step comes at once.</summary>
public sealed class FlyingScoreMultiplierUIFeedback(ScoreMultiplierType type, int value) : UIEnqueueFeedback
{
    public override void Execute()
    {
        if (!AppManagers.ScoreMultiplier.NotifyScoreMultiplierIncreased(type, value, Terminate)) Terminate();
    }

    public override void Dismiss() { }

    /// <summary>It flies on, and nobody waits for it.</summary>
    public override bool TryFinish()
    {
        Terminate();
        return true;
    }

    public override void Terminate()
    {
        AppManagers.ScoreMultiplier.NotifyScoreMultiplierUpdated();
        base.Terminate();
    }
}
