using MAVRO.Economy.Rewards;

namespace MAVRO.Challenges.TopRun;

/// <summary>How a week ended for the player.</summary>
public sealed class TopRunResult
{
    public int Week { get; init; }
    public string? CountryID { get; init; }
    public long Score { get; init; }

    /// <summary>The best has 1.</summary>
    public int Rank { get; init; }
    public string BracketId { get; init; } = "";
    public List<RewardItemData>? Rewards { get; init; }
}
