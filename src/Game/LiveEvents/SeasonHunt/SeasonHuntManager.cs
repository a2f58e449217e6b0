using MAVRO.Economy.Rewards;

namespace MAVRO.LiveEvents.SeasonHunt;

/// <summary>Runs the season hunt.</summary>
public class SeasonHuntManager
{
    /// <summary>There is something to win with them.</summary>
    public bool shouldSpawnTokens { get; protected set; }

    /// <summary>None before the first season.</summary>
    public ISeasonHuntProgress? CurrentSeasonHunt { get; protected set; }

    public SeasonHuntManager() => RewardKind.Add(RewardType.SeasonHuntToken, new()
    {
        Give = (reward, _) => AddSeasonTokens(reward.Value, isPurchase: false),
        IsAvailable = _ => IsWithinActiveSeason && CurrentSeasonHunt is { IsComplete: false },
        IsOwned = _ => !IsWithinActiveSeason || CurrentSeasonHunt is { IsComplete: true }
    });

    public void Initialize() { }

    /// <summary>None between two seasons.</summary>
    public string? GetSeasonIdIfExists() => null;

    /// <summary>Remembers how far the player is, to show after the run what it has added.</summary>
    public void TakeProgressSnapshot() { }

    /// <summary>Loot may hold tokens.</summary>
    public bool AllowLootTableSeasonTokens => IsWithinActiveSeason && CurrentSeasonHunt is { IsComplete: false };
    public bool IsWithinActiveSeason => CurrentSeasonHunt is { IsExpired: false };

    /// <summary>None between two seasons.</summary>
    public DateTime? SeasonEnd => null;

    /// <summary>When event coins end, in unix milliseconds. 0 between two seasons.</summary>
    public long GetEventCoinsExpirationValue() => 0;
    public void AddSeasonTokens(int count, bool isPurchase) { }

    /// <summary>None if the season doesn't give it.</summary>
    public RewardItemData? FindSeasonHuntBoardReward(string? board, string? upgrade) => null;
}
