namespace MAVRO.Challenges;

/// <summary>Runs the challenges.</summary>
public class ChallengeManager
{
    public void Initialize() { }
}
