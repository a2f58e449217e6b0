namespace MAVRO.Challenges.TopRun;

/// <summary>Runs the weekly tournament.</summary>
public class TopRunManager
{
    public void Initialize() { }
}
