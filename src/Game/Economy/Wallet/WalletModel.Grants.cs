using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Rewards;

namespace MAVRO.Economy.Wallet;

/// <summary>What comes from outside may come again: a purchase that was not confirmed in time, a gift whose answer was lost.</summary>
public sealed partial class WalletModel
{
    private const int MostRemembered = 200;

    /// <summary>Whether this is the first time. Ask in the same frame in which it is given.</summary>
    /// <param name="grant">Tells it from all others, like the number of an order.</param>
    public bool TryReceive(string grant)
    {
        if (ReceivedGrants.Contains(grant)) return false;
        if (ReceivedGrants.Count >= MostRemembered) ReceivedGrants.RemoveAt(0);
        ReceivedGrants.Add(grant);
        NotifyChanges();
        return true;
    }

    /// <summary>For a version of the game that knows what it is.</summary>
    public void Keep(RewardItemData reward, RewardOrigin origin)
    {
        KeptRewards.Add(new() { Grant = $"kept {Guid.NewGuid()}", Reward = reward.Clone(), Origin = origin });
        NotifyChanges();
    }

    /// <summary>Those that match, to be given in the same frame. Another device may have given some of them.</summary>
    public List<KeptReward> TakeKept(Predicate<KeptReward> match)
    {
        var taken = KeptRewards.FindAll(match);
        if (taken.Count == 0) return taken;
        KeptRewards.RemoveAll(taken.Contains);
        NotifyChanges();
        return taken.FindAll(kept => TryReceive(kept.Grant!));
    }
}

/// <summary>Somebody gave it to the player, and this version of the game didn't know what it was.</summary>
public sealed class KeptReward
{
    [SerializedAs("grant"), Required] public string? Grant;
    [SerializedAs("reward"), Required] public RewardItemData? Reward;
    [SerializedAs("origin"), EnumAsString] public RewardOrigin Origin;
}
