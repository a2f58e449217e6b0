using MAVRO.Accounts.Friends;
using MAVRO.Challenges.Data;

namespace MAVRO.Run.Milestones;

public enum MilestoneType { None, TopRun, Leaderboard, ScoreMilestone, CoinsMilestone }

/// <summary>A target of the run: a rival's score, or what a challenge asks for. Made when the run starts.</summary>
public sealed class Milestone
{
    /// <summary>The rival or friend whose score this is.</summary>
    public MetaPlayer? Player { get; set; }

    /// <summary>Decides between equal targets.</summary>
    public int Priority { get; set; }
    public long Target { get; set; }

    /// <summary>Reached before this run.</summary>
    public long Base { get; set; }

    /// <summary>Whether to show how much is left.</summary>
    public bool ShowScore { get; set; } = true;
    public required MilestoneDisplayData DisplayData { get; init; }
    public MilestoneType MilestoneType { get; set; }
    public string? ChallengeID { get; set; }
    public ChallengeSuccessParameter SuccessParameter { get; set; }
    public ChallengeSuccessBehaviour SuccessBehaviour { get; set; }

    public void SetTypeFromParameter() => MilestoneType = SuccessParameter switch
    {
        ChallengeSuccessParameter.Score or ChallengeSuccessParameter.ScoreOnBoard or ChallengeSuccessParameter.ScoreRunning => MilestoneType.ScoreMilestone,
        ChallengeSuccessParameter.Coins or ChallengeSuccessParameter.CoinsOnBoard or ChallengeSuccessParameter.CoinsRunning => MilestoneType.CoinsMilestone,
        _ => throw new ArgumentOutOfRangeException(nameof(SuccessParameter), SuccessParameter, null)
    };
}
