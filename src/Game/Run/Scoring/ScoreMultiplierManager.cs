namespace MAVRO.Run.Scoring;

/// <summary>Adds up what multiplies the score.</summary>
public class ScoreMultiplierManager
{
    public void Initialize() { }
}
