using MAVRO.Accounts.Friends;
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Challenges.Data;
using MAVRO.Economy.Wallet;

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

    /// <summary>How much of the target was reached before this run.</summary>
    public long Base { get; set; }

    /// <summary>Whether to show how much is left.</summary>
    public bool ShowScore { get; set; } = true;
    public MilestoneDisplayData DisplayData { get; init; } = new();
    public MilestoneType MilestoneType { get; set; }
    public string? ChallengeID { get; set; }
    public ChallengeSuccessParameter SuccessParameter { get; set; }
    public ChallengeSuccessBehaviour SuccessBehaviour { get; set; }

    /// <summary>In points, so that targets of all kinds can be put in an order.</summary>
    public long ConvertedTarget => (long)(ConversionRate * Target);

    private float ConversionRate => SuccessParameter == ChallengeSuccessParameter.Coins
        ? (GameDataManager.Instance.RunConfiguration?.GetConvertionRateToPoints(CurrencyType.Coins) ?? 1) * AppManagers.ScoreMultiplier.BaseMultiplierSum
        : 1;

    public void SetTypeFromParameter() => MilestoneType = SuccessParameter switch
    {
        ChallengeSuccessParameter.Score or ChallengeSuccessParameter.ScoreOnBoard or ChallengeSuccessParameter.ScoreRunning => MilestoneType.ScoreMilestone,
        ChallengeSuccessParameter.Coins or ChallengeSuccessParameter.CoinsOnBoard or ChallengeSuccessParameter.CoinsRunning => MilestoneType.CoinsMilestone,
        _ => throw new ArgumentOutOfRangeException(nameof(SuccessParameter), SuccessParameter, null)
    };
}
