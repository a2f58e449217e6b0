using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Rewards;

namespace MAVRO.Challenges.TopRun;

/// <summary>How the weekly tournament goes, and for which countries.</summary>
public sealed class TopRunData
{
    /// <summary>Seconds from one look at the group to the next.</summary>
    public int UpdateFrequency = 900;

    /// <summary>Those that a player may run for.</summary>
    public string[] Countries = [];
    public TopRunRulesData Rules = new();
}

public sealed class TopRunRulesData
{
    public TopRunBracketData[] Brackets = [];
}

/// <summary>How well a week went, and what that brings.</summary>
public sealed class TopRunBracketData
{
    [Required] public string Bracket = "";

    /// <summary>The key of its name in the texts.</summary>
    public string Name = "";

    /// <summary>Where it stands among the others: the best has the highest.</summary>
    public int SortingOrder;
    public RewardWithFallback[] Rewards = [];
}
