using MAVRO.App;
using MAVRO.Challenges.Data;
using MAVRO.Run.Milestones;

namespace MAVRO.Challenges;

/// <summary>Runs the challenges.</summary>
public class ChallengeManager
{
    public const string DailyChallengeId = "dailyChallenge";

    /// <summary>A reward of the challenge of this id is in another state.</summary>
    public event Action<string, RewardState>? OnChallengeUpdated { add { } remove { } }

    public void Initialize() { }

    public ChallengeInstanceData? GetChallenge(string? id) => id == null ? null : AppManagers.Profiles.Current.Challenge.ChallengeInstances.GetValueOrDefault(id);

    /// <summary>What the challenge of this scene still asks for.</summary>
    public void GetRunMilestones(List<Milestone> milestones) { }

    /// <summary>Remembers how far the player is, to show after the run what it has added.</summary>
    public void TakeProgressSnapshot() { }

    /// <summary>Characters and boards that the challenge asked for may have to rest now.</summary>
    public void SetCurrentChallengeFinish() { }
}
