using MAVRO.Run.Scoring;

namespace MAVRO.Run;

/// <summary>Brings the result of a run home.</summary>
public class CoreRunnerManager
{
    public CoreRunMultiplier RunMultiplier { get; } = new();
}
