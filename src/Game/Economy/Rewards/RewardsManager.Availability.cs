using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Challenges.Data;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Wallet;

namespace MAVRO.Economy.Rewards;

/// <summary>What is still worth giving, and what is given instead.</summary>
public partial class RewardsManager
{
    private const int LastResort = 10;

    public bool IsRewardAvailable(RewardItemData reward) => RewardKind.Of(reward.Type).IsAvailable(reward);

    public RewardItemData GetAvailableReward(RewardWithFallback reward) => GetAvailableReward(reward, out _);

    /// <param name="wasAvailable">It is the reward itself, not what is given in its place.</param>
    public RewardItemData GetAvailableReward(RewardWithFallback reward, out bool wasAvailable)
    {
        wasAvailable = IsRewardAvailable(reward.Reward!);
        return wasAvailable ? reward.Reward! : GetFallbackRewardFrom(reward);
    }

    public RewardItemData GetFallbackRewardFrom(RewardWithFallback reward)
    {
        if (reward.FallbackReward is { } own) return own;
        var main = reward.Reward!;
        var global = GameDataManager.Instance.General?.GlobalFallbackRewards?.GetValueOrDefault(main.Type.ToString());
        return (global?.CustomIds.GetValueOrDefault(main.ID ?? "") ?? global?.Default) is { } found
            ? CreateFallbackFrom(main, found)
            : new() { Type = RewardType.Currency, ID = nameof(CurrencyType.Coins), Value = LastResort };
    }

    public static RewardItemData CreateFallbackFrom(RewardItemData input, GlobalFallbackReward fallback) => new()
    {
        Type = fallback.Reward!.Type,
        ID = fallback.Reward.ID,
        Value = (int)(fallback.Type == GlobalFallbackRewardType.Ratio ? fallback.Amount * input.Value : fallback.Amount)
    };

    /// <summary>Which of the two the player took. None: neither yet.</summary>
    public RewardItemData? GetClaimedReward(RewardWithFallback reward, out bool wasAvailable)
    {
        wasAvailable = reward.Reward is { Claimed: true };
        return wasAvailable ? reward.Reward : reward.FallbackReward is { Claimed: true } fallback ? fallback : null;
    }

    /// <summary>None unless it is a character that is still missing.</summary>
    public RewardItemData? GetCharacterReward(RewardItemData? reward) => reward is { IsCharacter: true } && IsRewardAvailable(reward) ? reward : null;
    public RewardItemData? GetCharacterReward(RewardWithFallback reward) => GetCharacterReward(reward.Reward) ?? GetCharacterReward(reward.FallbackReward);

    /// <summary>None unless it is a board that is still missing.</summary>
    public RewardItemData? GetBoardReward(RewardItemData? reward) => reward is { IsBoard: true } && IsRewardAvailable(reward) ? reward : null;
    public RewardItemData? GetBoardReward(RewardWithFallback reward) => GetBoardReward(reward.Reward) ?? GetBoardReward(reward.FallbackReward);

    /// <param name="groupId">-1 for any.</param>
    public List<RewardItemData> GetClaimableRewardsForTier(RewardTierData tier, int groupId)
    {
        var isAskedFor = groupId == -1 || groupId == tier.GroupId;
        if (!isAskedFor || tier.State is not (RewardState.Unclaimed or RewardState.Unclaimed_AdSeen)) return [];
        return [.. tier.Rewards.Where(reward => reward?.Reward != null).Select(GetAvailableReward)];
    }

    public bool ContainsNotConsumableReward(IEnumerable<RewardItemData> rewards) => rewards.Any(reward => !reward.IsConsumable);

    /// <summary>Tokens are taken only as long as something is left to unlock.</summary>
    public bool CanReceiveCurrency(CurrencyType type) => Currency.IsTokenType(type) ? CharactersManager.GetRemainingRequiredTokens(type) > 0
        : !Currency.IsExpirable(type) || AppManagers.SeasonHunt.CurrentSeasonHunt is { IsExpired: false };

    /// <summary>The player can still use more of them.</summary>
    public bool HasTokensToReceive(CurrencyType token) =>
        AppManagers.Profiles.Current.Wallet.GetCurrency(token) < CharactersManager.GetRemainingRequiredTokens(token);

    /// <inheritdoc cref="HasTokensToReceive(CurrencyType)"/>
    public bool HasTokensToReceive(string token) => HasTokensToReceive(Enum.Parse<CurrencyType>(token));
}
